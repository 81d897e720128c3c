/**
 * Every module that registers a kind. Whoever runs the rules (page, server, tests) imports this
 * once, before the first game.
 */
import "./plan/blacksmith";
import "./plan/cave";
import "./plan/escort";
import "./plan/gauntlet";
import "./plan/gems";
import "./plan/grandma";
import "./plan/gubbin";
import "./plan/hut";
import "./plan/inn";
import "./plan/labyrinth";
import "./plan/library";
import "./plan/moria";
import "./plan/potion";
import "./plan/rats";
import "./plan/shop";
import "./plan/story";
import "./plan/temple";
import "./plan/whale";
import "./quest/underworld";
import "./soul/asura";
import "./soul/labyrinthSoul";
