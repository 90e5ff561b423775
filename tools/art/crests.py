#!/usr/bin/python3
"""Draws the crests of the factions with the same line as the icons, white, to be tinted in the faction's colour.

    crests.py assets/Textures/GUI/Factions
"""
import pathlib
import sys
from line_icons import draw, save

CRESTS = {
    # A port: a star to steer by over two quays
    'isaura': 'M13 2l2 5.5L20.5 9.5 15 11.5 13 17l-2-5.5L5.5 9.5 11 7.5zM3 17c3 0 3 2.5 6.5 2.5S13 17 16.5 17 20 19.5 23 19.5M3 22c3 0 3 2.5 6.5 2.5',
    # A lacewing
    'glasswing': 'M13 5v18M12 10C8 3 3 3 2 5.5 1.5 8.5 6 12 12 12M14 10c4-7 9-7 10-4.5C24.5 8.5 20 12 14 12M12 14c-5 0-8 3-7 6 2.5 1.5 6-1 7-4'
                 'M14 14c5 0 8 3 7 6-2.5 1.5-6-1-7-4M11 2.5l2 2.5 2-2.5',
    # A hook that holds
    'brannoch': 'M10 3h6v4h-6zM13 7v5c5 0 7.5 2.5 7.5 5.8A6.5 6.5 0 0 1 7.5 18M5 14l2.5 4.5L12 16.5',
    # A halberd before a rank
    'tyne': 'M13 1.5l3 5-3 3-3-3zM13 9.5V25M4 11l9 5 9-5M4 16.5l9 5 9-5',
    # A seed that splits
    'sowing': 'M13 24c-4.5-2-6.5-5-6.5-8.5 0-3 2.5-5.5 6.5-8 4 2.5 6.5 5 6.5 8C19.5 19 17.5 22 13 24zM13 7.5V17M13 7C12 3.5 9 2 5 2.5 5.5 6 8 8 11.5 8'
              'M13 7c1-3.5 4-5 8-4.5C20.5 6 18 8 14.5 8',
    # An eye that does not close
    'vigil': 'M13 2l10 4v7c0 6-4 9.5-10 11.5C7 22.5 3 19 3 13V6zM7 12.5c2-2.7 4-4 6-4s4 1.3 6 4c-2 2.7-4 4-6 4s-4-1.3-6-4z|O13 12.5 1.8',
    # A lamp for a dying sun
    'lantern': 'M9 7h8l2 4v9l-3 3.5h-6L7 20v-9zM10 7a3 3.5 0 0 1 6 0M13 2v1.5M2 15h2M22 15h2M3.5 8l1.5 1M22.5 8L21 9'
               '|M13 11c2.5 3 3 4 3 5.5a3 3 0 0 1-6 0c0-1.5.5-2.5 3-5.5z',
    # Seven votes
    'quorum': 'M13 6.5v3M13 16.5v3M18.6 9.8l-2.6 1.5M10 14.7l-2.6 1.5M7.4 9.8l2.6 1.5M16 14.7l2.6 1.5O13 13 3.2'
              '|O13 4 2.3O13 22 2.3O20.8 8.5 2.3O20.8 17.5 2.3O5.2 8.5 2.3O5.2 17.5 2.3',
    # A jaw
    'harrow': 'M2.5 5h21L21 14l-3-4-2.5 5L13 10l-2.5 5L8 10l-3 4zM5 20.5l3-4 2.5 4 2.5-4 2.5 4 2.5-4 3 4-2 3.5H7z',
    # Voices that thin out
    'choir': 'M13 3v20M8.5 7v13M17.5 7v13M4 11.5v5M22 11.5v5',
    # A wave that pulls back
    'undertow': 'M2 19c5 0 5-14 13-14 5 0 8.5 3.5 8.5 7.5 0 3.5-2.5 6-5.5 6-2.5 0-4.5-1.8-4.5-4.2 0-2 1.5-3.3 3.2-3.3M2 23.5h22',
    # The ring, and what is missing from it
    'remnant': 'M15.5 3.3A10 10 0 1 0 22.7 10.5M13 7.5a5.5 5.5 0 1 0 5.5 5.5|M21 1.5l1.3 2.7L25 5.5l-2.7 1.3L21 9.5l-1.3-2.7L17 5.5l2.7-1.3z',
}

if __name__ == '__main__':
    for name, path in CRESTS.items():
        save(draw(path, 128), pathlib.Path(sys.argv[1]) / name)
