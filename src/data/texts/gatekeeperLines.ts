/** Lines that the gatekeeper may say when the hero passes. The code that shows them adds the quotation marks. */
export const gatekeeper_speech: string[] = [
  "Back again? Or was that your brother?",
  "Wipe your feet. It won't help.",
  "It gets lonely, holding a door.",
  "They all go in. Hardly anyone waves.",
  "Nice weather. I'm told.",
  "Was I guarding this, or that?",
  "I had an errand in a wood once.",
  "If I had one wish, it would be...",
  "Advice? No, I gave it all away.",
  "Come again! You know where I stand.",
  "Potion seller, I can hear you breathing!",
  "You look taller on the way down.",
  "Some knock. I like it when they knock.",
  "Tell them I said... no, never mind.",
  "Oh! Is it that time already?",
];

/** Descriptions of what the gatekeeper does when she says nothing. */
export const gatekeeper_action: string[] = [
  "The gatekeeper watches you through her visor until you are gone.",
  "She coughs, lifts her visor and wipes one eye. Dust, surely.",
  "The gatekeeper stands in silence. So does the gate.",
  "She yawns and scratches herself through a gap in her armor.",
  "She laughs out loud and jabs at the air. The air had it coming.",
  "The gatekeeper fidgets with her keys as if one were missing.",
  "You are so busy winning that you hardly notice her.",
  "A fly circles her visor. Neither of them will give in.",
  "Cold steps, a green light, the smell of old rain. Down.",
];
