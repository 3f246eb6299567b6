#pragma once

#include <filesystem>
#include <string>

// Cuts a picture into puzzles, from 3 x 3 pieces up to mostPieces along a side. Returns a line for each piece that
// shows too little or looks like another piece, or an empty text for a good picture.
std::string Judge(const std::filesystem::path& picture, int mostPieces);
