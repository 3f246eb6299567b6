#pragma once

#include <filesystem>

// Makes every picture that a file of drawings holds, below a folder.
//
// Its pictures are pieces of SVG:
//   <pictures size="128 128" box="0 0 64 64">
//     <picture name="play"><path class="soft" d="M20,13L50,32L20,51Z"/></picture>
// The attributes of the list hold for each picture that has no own. size: in pixels. box: the view box. ink: the colour
// that drawings have where they name none, white by default; two colours are a fold at the middle. borders,
// pixelsPerUnit, mipMaps, wrap and pivot go into an XML file beside the picture, for the game.
//
// A <hole> cuts out of what stands before it. Pictures can use icons (href="#icon-play"), what stands in the list's
// <shapes>, figures and cards: href="#king-heart", href="#card-heart5".
void MakeDrawings(const std::filesystem::path& vectors, const std::filesystem::path& drawings,
                  const std::filesystem::path& folder);
