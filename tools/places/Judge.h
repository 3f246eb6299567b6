#pragma once

#include <filesystem>
#include <string>

// Cuts a picture into puzzles of 3 x 3 pieces up to the most along a side, and names the pieces that show too little,
// or the same as another: a line for each of them, nothing for a good picture.
std::string Judge(const std::filesystem::path& picture, int mostPieces);
