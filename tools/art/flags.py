#!/usr/bin/python3
"""Draws the flags of the languages, 64 x 44, with the cut corners of the interface's buttons.

    flags.py assets/Textures/GUI/Flags
"""
import pathlib
import sys
from logo import svg

STRIPES = '<rect width="64" height="15" fill="{}"/><rect y="14.67" width="64" height="15" fill="{}"/><rect y="29.33" width="64" height="15" fill="{}"/>'
FLAGS = {
    'english': '<rect width="64" height="44" fill="#1d3f86"/>'
               '<path d="M0 0L64 44M64 0L0 44" stroke="#e9edf2" stroke-width="9"/><path d="M0 0L64 44M64 0L0 44" stroke="#c8342f" stroke-width="3"/>'
               '<path d="M32 0V44M0 22H64" stroke="#e9edf2" stroke-width="14"/><path d="M32 0V44M0 22H64" stroke="#c8342f" stroke-width="8"/>',
    'russian': STRIPES.format('#e9edf2', '#2a52a8', '#c8342f'),
    'german': STRIPES.format('#1d1f24', '#c8342f', '#efbe3c'),
}
CUT = 'M6 0H64V38L58 44H0V6z'

folder = pathlib.Path(sys.argv[1])
folder.mkdir(parents=True, exist_ok=True)
for name, flag in FLAGS.items():
    svg(64, 44, f'<clipPath id="cut"><path d="{CUT}"/></clipPath><linearGradient id="light" x2="0" y2="1"><stop stop-color="#fff" '
        f'stop-opacity=".16"/><stop offset="1" stop-opacity=".22"/></linearGradient><g clip-path="url(#cut)">{flag}'
        f'<path d="{CUT}" fill="url(#light)"/></g>').save(folder / f'{name}.png', optimize=True)
