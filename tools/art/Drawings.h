#pragma once

#include <filesystem>

// Draws every picture in a file of drawings, and saves the pictures in a folder.
//
// The pictures in such a file are pieces of SVG:
//   <pictures size="128 128" box="0 0 64 64">
//     <picture name="play"><path class="soft" d="M20,13L50,32L20,51Z"/></picture>
// Attributes of <pictures> count for each picture that doesn't have them. "size" is in pixels, and "box" is the view
// box. "ink" is the colour of shapes that have none, white by default; two colours make a fold in the middle. The game
// reads borders, pixelsPerUnit, mipMaps, wrap and pivot from an XML file that is written beside the picture.
//
// A <hole> cuts out of the shapes before it. Pictures can use icons (href="#icon-play"), the list's <shapes>, figures
// and cards: href="#king-heart", href="#card-heart5".
void MakeDrawings(const std::filesystem::path& vectors, const std::filesystem::path& drawings,
                  const std::filesystem::path& folder);
