#!/usr/bin/python3
"""Draws the line icons of the interface and of the buttons in battle: one white line of 2 on a field of 26 x 26.

    line_icons.py assets

Each icon is the path of an SVG picture, where "O x y r" stands for a circle; after a "|" comes what is filled. To add
one, add a line. Needs Debian's librsvg2-bin and python3-pil.
"""
import math
import pathlib
import re
import subprocess
import sys
import tempfile
from PIL import Image

SHIP = 'M23 13L12 6.5 9 3H5l2 7-4 3 4 3-2 7h4l3-3.5z'
SHIELD = 'M13 2.5l9 3.5v7c0 5.5-4 8.8-9 10.5-5-1.7-9-5-9-10.5V6z'
BERTH = 'M3 24V10L13 2.5 23 10v14'
HEXAGON = 'M13 3l9 5v10l-9 5-9-5V8z'
CROSSHAIR = 'O13 13 8M13 1v6M13 19v6M1 13h6M19 13h6'
CYCLE = 'M21.5 10A9 9 0 0 0 5 8.5M4.5 16A9 9 0 0 0 21 17.5M5 3.5v5h5M21 22.5v-5h-5'
GEAR = 'O13 13 3.5M' + 'L'.join(f'{13 + r * math.cos(a / 32 * math.pi):.1f} {13 + r * math.sin(a / 32 * math.pi):.1f}'
                                for tooth in range(0, 64, 8) for a, r in ((tooth - 2.6, 8), (tooth - 1.5, 11), (tooth + 1.5, 11), (tooth + 2.6, 8))) + 'z'
STAR = 'M13 3l3 7 7.5.7-5.7 5 1.7 7.3L13 19.1 6.5 23l1.7-7.3-5.7-5L10 10z'
SKULL = 'M8.5 18.5C5.5 17 4 14.5 4 11.5 4 6.5 8 3 13 3s9 3.5 9 8.5c0 3-1.5 5.5-4.5 7V23h-9zM13 19v4|O9.5 12 1.9O16.5 12 1.9'

INTERFACE = {
    # The menus
    'continue': 'M7 4l14 9-14 9z',
    'new_game': 'M13 3v20M3 13h20',
    'battle': 'M4 22L22 4M4 4l18 18M4 16v6h6M22 16v6h-6',
    'encyclopedia': 'M4 5h8v16H4zM14 5h8v16h-8z',
    'settings': GEAR,
    'exit': 'M10 4H4v18h6M10 13h12M17 8l5 5-5 5',
    'back': 'M12 5l-8 8 8 8M4 13h18',
    'close': 'M5 5l16 16M21 5L5 21',
    'confirm': 'M4 14l6 6L22 6',
    'cancel': 'O13 13 9.5M6.5 6.5l13 13',
    'left': 'M16 5l-8 8 8 8',
    'right': 'M10 5l8 8-8 8',
    'up': 'M5 16l8-8 8 8',
    'down': 'M5 10l8 8 8-8',
    'menu': 'M4 6h18M4 13h18M4 20h18',
    'more': '|O5 13 2O13 13 2O21 13 2',
    'pause': 'M9 4v18M17 4v18',
    'edit': 'M4 22l1.5-6L17 4.5l4.5 4.5L10 20.5zM14 7.5l4.5 4.5',
    'undo': 'M9 4L4 9l5 5M4 9h11a6.5 6.5 0 0 1 0 13H8',
    'sort': 'M8 4v18M4 18l4 4 4-4M18 22V4M14 8l4-4 4 4',
    'eye': 'M2 13c3-5 7-7.5 11-7.5S21 8 24 13c-3 5-7 7.5-11 7.5S5 18 2 13zO13 13 3.5',
    'clock': 'O13 13 10M13 7v6l4.5 3',
    'bookmark': 'M7 3h12v20l-6-5.5L7 23z',
    'pin': 'M13 24C8 17.5 5.5 14 5.5 10.5a7.5 7.5 0 0 1 15 0C20.5 14 18 17.5 13 24zO13 10.5 2.5',
    'home': 'M3 13L13 4l10 9M6 11v11h14V11M11 22v-7h4v7',
    'globe': 'O13 13 10M3 13h20M13 3c-8 6-8 14 0 20M13 3c8 6 8 14 0 20',
    # Settings
    'sound': 'M4 10v6h4l6 5V5L8 10zM17.5 9.5a5 5 0 0 1 0 7M20.5 6.5a9.5 9.5 0 0 1 0 13',
    'sound_off': 'M4 10v6h4l6 5V5L8 10zM18 10l6 6M24 10l-6 6',
    'music': 'O7 19.5 3O18.5 17 3M10 19.5V6l11.5-3v14',
    'language': 'M3 4h20v14H13l-6 5v-5H3zM8 9h10M8 13.5h6',
    'quality': 'M3 5h20v13H3zM9 23h8M13 18v5M8 14l3.5-5 3 3.5L17 9.5l2 4.5',
    'full_screen': 'M3 9V4h5M18 4h5v5M23 17v5h-5M8 22H3v-5',
    'account': 'O13 8.5 5M3.5 23c.5-5.5 4.5-8 9.5-8s9 2.5 9.5 8',
    'database': 'M4 6.5C4 4.5 8 3 13 3s9 1.5 9 3.5S18 10 13 10 4 8.5 4 6.5zM4 6.5v13C4 21.5 8 23 13 23s9-1.5 9-3.5v-13'
                'M4 13c0 2 4 3.5 9 3.5s9-1.5 9-3.5',
    'controls': 'M8.5 7h9c4 0 6 5.5 6 9.5 0 3.5-3.5 4-5 1L17 15H9l-1.5 2.5c-1.5 3-5 2.5-5-1 0-4 2-9.5 6-9.5zM9 9v4M7 11h4'
                '|O17.5 11 1.4',
    'keyboard': 'M2 6h22v14H2zM7 16h12M6 11h1.5M10.5 11H12M15 11h1.5M19 11h1.5',
    'load': 'M13 3v13M7.5 10.5L13 16l5.5-5.5M4 17v5h18v-5',
    'save': 'M4 4h14l4 4v14H4zM8 4v6h9V4M8 22v-7h10v7',
    'delete': 'M4 7h18M10 7V3.5h6V7M6.5 7l1 15.5h11l1-15.5M11 11v7.5M15 11v7.5',
    'export': 'M13 17V4M7.5 9.5L13 4l5.5 5.5M4 16v6h18v-6',
    'import': 'M12 13h11M17.5 7.5L12 13l5.5 5.5M14 4H4v18h10',
    'cloud': 'M8 20a5 5 0 0 1-1-10 6.5 6.5 0 0 1 12.5 1A4.5 4.5 0 0 1 19 20z',
    'mods': 'M10 5a2.5 2.5 0 0 1 5 0v1h6v6h-1a2.5 2.5 0 0 0 0 5h1v6H4V6h6z',
    # Lists
    'search': 'O11 11 7M16 16l7 7',
    'filter': 'M3 4h20l-7.5 9v8l-5 2V13z',
    'plus': 'M13 5v16M5 13h16',
    'minus': 'M5 13h16',
    'info': 'O13 13 10M13 11.5v7|O13 7.8 1.3',
    'question': 'O13 13 10M9.8 10.5c0-4.5 6.7-4.5 6.7-.5 0 2.5-3.5 2.8-3.5 5|O13 18.5 1.3',
    'warning': 'M13 3.5L24 22.5H2zM13 10v6|O13 19.2 1.3',
    'lock': 'M5 12h16v11H5zM8.5 12V8a4.5 4.5 0 0 1 9 0v4M13 16v3',
    'unlock': 'M5 12h16v11H5zM8.5 12V7.5a4.5 4.5 0 0 1 8.8-1.5M13 16v3',
    # What is paid with
    'star': STAR,
    'credits': 'M20 8a8 8 0 1 0 0 10M15 2.5L8 23.5M18.5 2.5l-7 21',
    'fuel': HEXAGON + 'M13 8.5v9M9 13h8',
    'token': 'O13 13 10M13 7.5l5.5 5.5-5.5 5.5L7.5 13z',
    'snowflake': 'M13 2v22M3.5 7.5l19 11M22.5 7.5l-19 11M10 4l3 3 3-3M10 22l3-3 3 3',
    # The galaxy
    'map': 'M3 6l6.5-2.5 7 2.5L23 3.5V20l-6.5 2.5-7-2.5L3 22.5zM9.5 3.5V20M16.5 6v16.5',
    'market': 'M3 10l2-6h16l2 6M3 10a3.3 3 0 0 0 6.6 0 3.4 3 0 0 0 6.8 0A3.3 3 0 0 0 23 10M5 13.5V22h16v-8.5M10.5 22v-5h5v5',
    'shipyard': 'M3 22h20M6 22V4h15M6 10l6-6M17 4v7M14 11h6l-1 5h-4z',
    'skills': 'O13 5 2.5O5 20.5 2.5O21 20.5 2.5O13 14 2.5M13 7.5v4M11 15.5l-4 3.5M15 15.5l4 3.5',
    'quests': 'M7 3h12.5v20H6.5V3zM10.5 8.5h5.5M10.5 13h5.5M10.5 17.5h3',
    'fleet': 'M13 3l4 8h-8zM6.5 14l4 8h-8zM19.5 14l4 8h-8z',
    'hangar': 'M3 23V11L13 3.5 23 11v12M7 23v-9h12v9M7 18.5h12',
    'research': 'M10 3h6M11 3v7L4.5 20.5c-.7 1.5 0 2.5 1.5 2.5h14c1.5 0 2.2-1 1.5-2.5L15 10V3M8 16h10',
    'arena': 'M5 4h16v5a8 8 0 0 1-16 0zM5 6H2c0 4 1.5 6 4.5 6.5M21 6h3c0 4-1.5 6-4.5 6.5M13 17v5M8 22.5h10',
    'refresh': CYCLE,
    'ship': SHIP,
    'mothership': 'M13 2l3.5 6v9l5 3.5v2.5H4.5v-2.5l5-3.5V8zM13 8v6M9.5 23v1.5M16.5 23v1.5',
    'cargo': 'M13 3l9 4.5v11L13 23l-9-4.5v-11zM4 7.5l9 4.5 9-4.5M13 12v11M8.5 5.2l9 4.5',
    'crafting': 'M15.5 9.5L4 21l2 2 11.5-11.5M14 4.5c3-2 6-1.5 8 .5l-4 1.5 1.5 3L23 8c0 3-2.5 5-6 4M4 4l5.5 5.5M17 17l5.5 5.5',
    'workshop': 'M4 23h18M7 23v-5h12v5M4 8h14c0 3-2 5-5 5.5V18M13 13.5C8 13 5 11.5 4 8M18 8h5',
    'gate': 'O13 13 10O13 13 6M13 1v4M13 21v4M1 13h4M21 13h4',
    'wormhole': 'M13 13c0-2 3-2 3 .5 0 3-4 4-6 2s-2-6 1.5-7.5 8.5.5 9 5.5-4.5 9.5-10 8.5S2.5 15 4 9.5 12 2 17 3.5',
    'station': 'O13 13 4M13 2v7M13 17v7M2 13h7M17 13h7M8 2h10M8 24h10M2 8v10M24 8v10',
    'starbase': 'M13 2l6 5v12l-6 5-6-5V7zM7 13H2M19 13h5M2 9v8M24 9v8M13 9v8',
    'planet': 'O13 13 6.5M18.5 9.5c3.5-1 5.5-1 5.5.3 0 2-5 5.2-11 7.2S2 18.5 2 16.8c0-1.2 1.8-3 4.8-4.8',
    'asteroids': 'M8 4l6 1 2 5-4 5-7-1-2-5zM18 15l4 1 1 4-3 3-4-2zM5 19l3 1-1 3H4z',
    'ruins': 'M3 23h20M5 23V9h4v14M17 23V13l4-2v12M4 9h6M4 5.5l3-2 3 1.5M13 23v-4',
    'boss': SKULL,
    'danger': 'O13 13 2.5M11.5 15.5L7 23a11.5 11.5 0 0 0 12 0l-4.5-7.5M10.5 13H1.5A11.5 11.5 0 0 1 7.5 3l4.5 7.5'
              'M15.5 13h9A11.5 11.5 0 0 0 18.5 3L14 10.5',
    'guardian': SHIELD + 'M13 8v6|O13 17.5 1.4',
    'passive_guardian': SHIELD + 'M8.5 12.5l3.5 3.5 6-6.5',
    'survival': 'M3 13h5l2.5-7 5 14 2.5-7h5',
    'challenge': 'M7 24V3M7 4h14l-4 4.5L21 13H7',
    'military_base': 'M4 12l9-8 9 8M4 17.5l9-8 9 8M4 23l9-8 9 8',
    'black_market': 'M2 9.5c3.5-2 7.5-2 11 0 3.5-2 7.5-2 11 0 0 5-2.5 9-6 9-2.5 0-4-1.5-5-3.5-1 2-2.5 3.5-5 3.5-3.5 0-6-4-6-9z'
                    'M6.5 12.5l4 1.5M19.5 12.5l-4 1.5',
    'hive': 'M13 2.5l5 3v5.5l-5 3-5-3V5.5zM8 11l5 3v6l-5 3-5-3v-6zM18 11l5 3v6l-5 3-5-3v-6z',
    'event': 'M13 2v4M13 20v4M2 13h4M20 13h4M5 5l3 3M18 18l3 3M21 5l-3 3M8 18l-3 3|O13 13 3',
    'beacon': 'M13 13v11M8 24h10M9 17a5.7 5.7 0 0 1 0-8M17 17a5.7 5.7 0 0 0 0-8M6 20a10 10 0 0 1 0-14M20 20a10 10 0 0 0 0-14|O13 13 2',
    'christmas': 'M13 2l5.5 7H16l5 6.5h-3L23 22H3l5-6.5H5L10 9H7.5zM13 22v3',
    'gift': 'M3 8h20v5H3zM5 13v10h16V13M13 8v15M13 8C8 8 7 3 10 3s3 5 3 5 0-5 3-5 2 5-3 5z',
    'objective': 'O13 13 10O13 13 5|O13 13 1.8',
    'mail': 'M3 5.5h20v15H3zM3 6l10 8L23 6',
    'trophy': 'O13 10 6.5M9 15.5L7 24l6-3 6 3-2-8.5M13 7v6',
    'experience': 'M4 17l9-8 9 8M4 10.5l9-8 9 8M4 23.5l9-8 9 8',
    'speed': 'M4.5 21a10.5 10.5 0 1 1 17 0M13 14.5l5-6|O13 14.5 1.8',
    'weight': 'M6 10h14l3 13H3zO13 6.5 3.5',
    # Skills
    'rescue': 'O13 13 10O13 13 4.5M6 6l3.8 3.8M20 6l-3.8 3.8M6 20l3.8-3.8M20 20l-3.8-3.8',
    'hangar_destroyer': BERTH + 'M8 19l5-4 5 4',
    'hangar_cruiser': BERTH + 'M8 16l5-4 5 4M8 21.5l5-4 5 4',
    'hangar_battleship': BERTH + 'M8 13.5l5-4 5 4M8 18.5l5-4 5 4M8 23.5l5-4 5 4',
    'hangar_titan': BERTH + '|M13 9.5l2 4.7 5 .4-3.8 3.4 1.1 5-4.3-2.7L8.7 23l1.1-5L6 14.6l5-.4z',
    # Parts of a ship, as the ship editor and the lists of perks name them
    'icon_weapon': CROSSHAIR,
    'icon_weapon_x': CROSSHAIR + '|O13 13 2',
    'icon_weapon_c': 'M3 9h10v8H3zM13 11h10v4H13zM6 9V6h4v3M6 17v3h4v-3',
    'icon_weapon_l': 'M2 13h22M5 8l4 5-4 5M13 7v4M13 15v4M19 9v2M19 15v2',
    'icon_weapon_m': 'M23 13c-2-3.5-4.5-4.5-8-4.5H7v9h8c3.5 0 6-1 8-4.5zM7 8.5L3 5v16l4-3.5M15 8.5v9',
    'icon_weapon_t': 'O13 13 5M13 8V2M13 24v-6M8 13H2M24 13h-6M7 7l2.5 2.5M16.5 16.5L19 19M19 7l-2.5 2.5M9.5 16.5L7 19',
    'icon_weapon_s': 'M13 3l3 7 7 3-7 3-3 7-3-7-7-3 7-3z',
    'icon_fire_resist': 'M13 2c1 4.5 7 7 7 13.5a7 7 0 0 1-14 0C6 12 8 10 8.5 7c2 1 3 2.5 3.2 4.5C13 9 13.5 5.5 13 2z'
                        'M13 22.5c-2 0-3-1.5-3-3.2 0-2 2-2.8 3-4.8 1 2 3 2.8 3 4.8 0 1.7-1 3.2-3 3.2z',
    'icon_impact_resist': SHIELD + 'M8 8.5l4 3.5-1.5 3 4.5 4',
    'icon_energy_resist': SHIELD + 'M14 7l-4 6.5h6L12 20',
    'icon_acid_resist': SHIELD + 'M13 7.5c2 3 3.5 4.5 3.5 7a3.5 3.5 0 0 1-7 0c0-2.5 1.5-4 3.5-7z',
    'icon_cargo': 'M13 3l9 4.5v11L13 23l-9-4.5v-11zM4 7.5l9 4.5 9-4.5M13 12v11',
    'icon_gear': GEAR,
    'icon_virus': 'O13 13 5.5M13 7.5V2.5M13 23.5v-5M7.5 13h-5M23.5 13h-5M9 9L5.5 5.5M17 17l3.5 3.5M17 9l3.5-3.5M9 17l-3.5 3.5'
                  '|O11.5 12 1.2O15 14 1.2',
    'icon_refresh': CYCLE,
    'icon_blueprint': 'M3 4h20v18H3zM3 9h20M8 4v18M12 18l3.5-5.5 4 5.5z',
    'icon_scanner': 'M13 13l7-7M13 3a10 10 0 1 0 10 10M13 8a5 5 0 1 0 5 5|O13 13 1.6',
    'icon_battery': 'M3 8h17v10H3zM20 11h3v4h-3M7 11v4M11 11v4M15 11v4',
    'icon_shield': SHIELD,
    'icon_armor': 'M4 4h18v7l-9 3-9-3zM4 14l9 3 9-3v5l-9 4-9-4z',
    'icon_engine': 'M12 6h9v14h-9l-5-3V9zM7 10.5L2.5 8M7 13H1.5M7 15.5L2.5 18M16.5 6v14',
    'icon_drone': 'M13 8l5 5-5 5-5-5zM8 13L4 9M18 13l4-4M8 13l-4 4M18 13l4 4O4 7 2O22 7 2O4 19 2O22 19 2',
    'icon_fleet': 'M13 3l4 8h-8zM6.5 14l4 8h-8zM19.5 14l4 8h-8z',
    'icon_energy': 'M15 2L5 15h7l-1 9 10-13h-7z',
    'icon_damage': 'M13 2l2.5 6L21 4.5 19.5 11 25 13l-5.5 2 1.5 6.5-5.5-3.5L13 24l-2.5-6L5 21.5 6.5 15 1 13l5.5-2L5 4.5 10.5 8z',
    'icon_range': 'M2 13h22M6 9l-4 4 4 4M20 9l4 4-4 4M13 9v8',
    'icon_rate': 'M3 6l8 7-8 7zM14 6l8 7-8 7z',
    'icon_satellite': 'M10 8h6v10h-6zM2 10h5v6H2zM19 10h5v6h-5zM7 13h3M16 13h3M13 8V4M10.5 4h5',
    'icon_ship_small': 'M21 13L8 7l2 6-2 6z',
}

# In battle the same field is drawn 44 wide, so the line is a little stronger there.
ACTIONS = {
    # Weapons
    'cannon': 'M3 10h8v6H3zM11 11.5h6v3h-6M20 13h4',
    'gatling': 'M3 8h6v10H3zM9 9.5h10M9 13h10M9 16.5h10M22.5 9.5h1M22.5 13h1M22.5 16.5h1',
    'rail_gun': 'M2 9h16M2 17h16M6 9v8M11 9v8M16 13h8M21 10l3 3-3 3',
    'shotgun': 'M3 13h5M11 13h13M11 11l11-6M11 15l11 6M11 12l12-3M11 14l12 3',
    'laser': 'M2 13h20M16 7l6 6-6 6',
    'pulse_laser': 'M2 13h5M10 13h5M18 13h6M7 8v10M15 8v10',
    'beam': 'M3 10h14M3 16h14O20 13 4M3 13h11',
    'plasma': 'O16 13 6.5M2 9h5M2 13h5M2 17h5|O16 13 2.2',
    'flame': 'M13 2c1 5 7 7 7 13.5a7 7 0 0 1-14 0C6 12 8 10 8.5 7c2 1 3 2.5 3.2 4.5C13 9 13.5 5.5 13 2z',
    'rocket': 'M23 3c-6 0-10.5 3-13 8l-5 1-2 3.5 5 .5 2 2 .5 5L14 21l1-5c5-2.5 8-7 8-13zM6 19l-3.5 3.5O16.5 9.5 1.5',
    'homing_rocket': 'M3 22C3 12 8 7 17 7M13 3l4 4-4 4O20.5 18.5 3.5M20.5 13v2M20.5 22v2M15 18.5h2M24 18.5h1',
    'torpedo': 'M24 13c-2-3-4.5-4-8-4H7v8h9c3.5 0 6-1 8-4zM7 9L3 6v14l4-3M12 9v8',
    'mine': 'O13 13 5.5M13 2.5v5M13 18.5v5M2.5 13h5M18.5 13h5M5.5 5.5L9 9M17 17l3.5 3.5M20.5 5.5L17 9M9 17l-3.5 3.5',
    'harpoon': 'M3 23l14-14M12 4.5L22 4l-.5 10M17 9l5-5M3 17l6 6',
    'acid': 'M13 3c4 5.5 7 8.5 7 12.5a7 7 0 0 1-14 0C6 11.5 9 8.5 13 3zM9.5 16a3.5 3.5 0 0 0 3.5 3.5',
    'tesla': 'M2 10l7-4-1 6.5 8-3-1 6.5 9-3M15 16l2.5 7',
    'saw': 'O13 13 3M13 3l3.5 3.5 5-.5-.5 5L24 13l-3 3 .5 5-5-.5L13 24l-3.5-3.5-5 .5.5-5L2 13l3-2-.5-5 5 .5z',
    'singularity': '|O13 13 3.5|M13 5a8 8 0 0 1 8 8c0 3-1 5-3 7M13 21a8 8 0 0 1-8-8c0-3 1-5 3-7M18 3.5C21.5 5 24 8.5 24 13M8 22.5C4.5 21 2 17.5 2 13',
    'wave': 'M5 8a7 7 0 0 1 0 10M10 5a11.5 11.5 0 0 1 0 16M15.5 2.5a16 16 0 0 1 0 21',
    'web': 'M13 2v22M3.5 7.5l19 11M22.5 7.5l-19 11M13 7l5 3v6l-5 3-5-3v-6z',
    'swarm': 'M4 6l6 2.5L4 11l1.5-2.5zM14 3l6 2.5L14 8l1.5-2.5zM16 11l6 2.5-6 2.5 1.5-2.5zM6 15.5l6 2.5-6 2.5 1.5-2.5z',
    # Drones
    'drone': 'M13 8l5 5-5 5-5-5zM9 11L4.5 7M17 11l4.5-4M9 15l-4.5 4M17 15l4.5 4O4 6 1.8O22 6 1.8O4 20 1.8O22 20 1.8',
    'drone_attack': 'M4 4l6 3-6 3 1.5-3zM4 16l6 3-6 3 1.5-3zO19 13 4M19 6.5V9M19 17v2.5M12.5 13H15',
    'drone_defend': SHIELD + 'M8.5 9l9 4-9 4 2.5-4z',
    # Devices
    'shield': SHIELD,
    'energy_shield': 'O13 13 10M17 13l-6-4 1.5 4-1.5 4z',
    'frontal_shield': 'M16 3a12 12 0 0 1 0 20M20 5.5a14 14 0 0 1 0 15M3 8l9 5-9 5 2.5-5z',
    'point_defense': 'O13 13 3M13 10V3M10.5 14.5L4.5 18M15.5 14.5l6 3.5M5 8.5a9 9 0 0 1 4-4M17 4.5a9 9 0 0 1 4 4M9.5 22a9 9 0 0 0 7 0',
    'afterburner': 'M23 13l-9-5 2 5-2 5zM11 8H4M11 13H2M11 18H4',
    'accelerator': 'M4 5l8 8-8 8M13 5l8 8-8 8',
    'brake': 'M22 5l-8 8 8 8M13 5l-8 8 8 8M2.5 5v16',
    'warp': 'M18 3c-4.5 3-4.5 17 0 20 4.5-3 4.5-17 0-20zM2 13h10M7.5 8.5L12 13l-4.5 4.5',
    'teleporter': 'M9 3H5v20h4M17 3h4v20h-4M13 8l4 5-4 5-4-5z',
    'stealth': 'M3 3l20 20M10 6.2C11 5.8 12 5.5 13 5.5c4 0 8 2.5 11 7.5-1 1.8-2.3 3.3-3.7 4.5M6.5 8C4.8 9.3 3.3 11 2 13c3 5 7 7.5 11 7.5'
               ' 1.7 0 3.3-.4 4.8-1.2M10.5 11.5a3 3 0 0 0 4 4',
    'super_stealth': 'M2 10c3 5.5 7 8 11 8s8-2.5 11-8M13 18v5M7.5 16.5L5 21M18.5 16.5L21 21M3.5 13L1 15.5M22.5 13l2.5 2.5',
    'ghost': 'M5 4l10 5-10 5 2-5zM12 12l10 5-10 5 2-5zM17 4h5v5M4 17v5h5',
    'repair': 'M21.5 8.5a5.5 5.5 0 0 1-7 6L7 22a2.8 2.8 0 0 1-4-4l7.5-7.5a5.5 5.5 0 0 1 6-7L13.5 7l.5 5 5-.5z',
    'repair_bot': 'O13 13 9M13 8v10M8 13h10',
    'decoy': 'M3 5l9 4.5L3 14l2-4.5zO18.5 17.5 4.5M18.5 10v1M18.5 24v1M11 17.5h1|O18.5 17.5 1.4',
    'gravity': 'O13 13 3.5M13 2v4.5M10.5 4.5l2.5 2.5 2.5-2.5M13 24v-4.5M10.5 21.5L13 19l2.5 2.5M2 13h4.5M4.5 10.5L7 13l-2.5 2.5'
               'M24 13h-4.5M21.5 10.5L19 13l2.5 2.5',
    'siphon': 'M15 2L6 13h6l-1 6 9-11h-6zM4 20c3 4.5 10 5 14 1.5M18 17.5v4.5h-4.5',
    'toxic': 'M8 15.5a4.5 4.5 0 0 1-.5-9 6 6 0 0 1 11.5 1 4 4 0 0 1-.5 8zM8 18.5v4M13 20v4M18 18.5v4',
    'detonate': 'O11 16 7.5M16 10.5l2.5-2.5c1.5-1.5 3-1 4 .5M22 2.5v3M25 5.5h-2M19 3.5l1.2 1.7',
    'fortification': 'M4 23V7h4v3.5h3V7h4v3.5h3V7h4v16zM10.5 23v-5h5v5',
    'worm_tail': 'O20 7 3.5O12.5 10.5 2.8O8.5 16.5 2.3O12 21.5 1.8M17.5 3L16 1.5M23 4l1.5-1.5',
    'cloning': 'M3 3l10 5-10 5 2.5-5zM12 13.5l10 5-10 5 2.5-5zM19.5 3v8M15.5 7h8',
    'time_machine': 'M4 13a9.5 9.5 0 1 1 3 7M4 8v5h5M13.5 8v5.5l4 2.5',
    'jammer': 'M13 11v13M8.5 24h9M8.5 13.5a5.5 5.5 0 0 1 0-7M17.5 13.5a5.5 5.5 0 0 0 0-7M5 17a10 10 0 0 1 0-14M21 17a10 10 0 0 0 0-14M10.5 7.5l5 5M15.5 7.5l-5 5',
    'drone_camouflage': 'M13 8l5 5-5 5-5-5zM3 3h4M3 3v4M23 3h-4M23 3v4M3 23h4M3 23v-4M23 23h-4M23 23v-4',
    'missile_camouflage': 'M20 13c-1.5-2.5-3-3-5-3H9v6h6c2 0 3.5-.5 5-3zM9 10l-3-2v10l3-2M3 3h4M3 3v4M23 3h-4M23 3v4M3 23h4M3 23v-4M23 23h-4M23 23v-4',
    'retribution': 'M20 13a7 7 0 1 1-3-5.8M13 6l4.5 1-1.5 4.5M13 13l9-9M18.5 3.5L22 4l.5 3.5',
    'combat_computer': 'M7 7h12v12H7zM11 11h4v4h-4zM10 3v4M16 3v4M10 19v4M16 19v4M3 10h4M3 16h4M19 10h4M19 16h4',
    # Flying and giving orders
    'forward': 'M2 13h20M16 7l6 6-6 6',
    'fire': CROSSHAIR,
    'target': 'M3 8V3h5M18 3h5v5M23 18v5h-5M8 23H3v-5|O13 13 2.5',
    'next_target': 'M3 8V3h5M18 3h5v5M8 23H3v-5M15 19h9M20.5 15.5L24 19l-3.5 3.5|O12 12 2.2',
    'move': 'M4 20l7-16 3 9 8 1z',
    'turn_left': 'M8 3L3 8l5 5M3 8h11a7.5 7.5 0 0 1 0 15H9',
    'turn_right': 'M18 3l5 5-5 5M23 8H12a7.5 7.5 0 0 0 0 15h5',
    'autopilot': 'O13 13 10O13 13 3M3.5 11h6.8M15.7 11h6.8M13 16v7',
    'retreat': 'M14 4H4v18h10M9 13h14M18 8l5 5-5 5',
    'change_ship': 'M3 5l10 4.5L3 14l2-4.5zM23 12l-10 4.5L23 21l-2-4.5zM17 3.5h5.5V9M9 22.5H3.5V17',
    'zoom_in': 'O11 11 7.5M16.5 16.5L23 23M11 8v6M8 11h6',
    'zoom_out': 'O11 11 7.5M16.5 16.5L23 23M8 11h6',
    'orders': 'M13 2.5L23 8l-10 5.5L3 8zM3 13l10 5.5L23 13M3 18l10 5.5L23 18',
}

# Goods and groups of parts that the program names by path, in lists that show them large and tinted.
BY_PATH = {
    'Textures/GUI/credit': INTERFACE['credits'],
    'Textures/GUI/tech_icon': INTERFACE['research'],
    'Textures/GUI/starmap': INTERFACE['map'],
    'Textures/GUI/starmap2': 'M3 6l6.5-2.5 7 2.5L23 3.5V20l-6.5 2.5-7-2.5L3 22.5zM6 12l4 4M10 12l-4 4M13 14h3|O19 10 1.8',
    'Textures/Currency/star': INTERFACE['star'],
    'Textures/Currency/tokens': INTERFACE['token'],
    'Textures/Currency/fuel': INTERFACE['fuel'],
    'Textures/Artifacts/snowflake': INTERFACE['snowflake'],
    **{f'Textures/Icons/icon_{name}': INTERFACE[f'icon_{name}'] for name in (
        'weapon', 'blueprint', 'gear', 'shield', 'battery', 'drone', 'engine', 'scanner', 'fleet')},
}


def circles(path):
    return re.sub(r'O\s*([\d.]+) ([\d.]+) ([\d.]+)', lambda m: 'M{0} {1}m-{2} 0a{2} {2} 0 1 0 {3} 0a{2} {2} 0 1 0 -{3} 0'.format(
        m[1], m[2], m[3], float(m[3]) * 2), path)


def rendered(svg):
    with tempfile.NamedTemporaryFile(suffix='.png') as file:
        subprocess.run(['rsvg-convert', '-o', file.name], input=svg.encode(), check=True)
        return Image.open(file.name).convert('RGBA')


def draw(path, size):
    """The parts between the bars are lines and filled shapes in turn."""
    shapes = ''.join(f'<path d="{circles(part)}" {"fill" if index % 2 else "stroke"}="#fff"/>'
                     for index, part in enumerate(path.split('|')) if part)
    picture = rendered(f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 26 26" width="{size}" height="{size}" '
                       f'fill="none" stroke-width="2" stroke-linejoin="miter" stroke-miterlimit="3">{shapes}</svg>')
    white = Image.new('RGBA', picture.size, (255, 255, 255, 0))       # no dark rims when the game scales or tints it
    white.putalpha(picture.getchannel('A'))
    return white


def save(picture, path):
    path.parent.mkdir(parents=True, exist_ok=True)
    picture.save(path.with_suffix('.png'), optimize=True)


if __name__ == '__main__':
    assets = pathlib.Path(sys.argv[1])
    for folder, icons, size in (('GuiIcon', INTERFACE, 104), ('ActionButton', ACTIONS, 176)):
        for name, path in icons.items():
            save(draw(path, size), assets / 'Sprites' / folder / name)
    for path, icon in BY_PATH.items():
        save(draw(icon, 104), assets / path)
