#pragma once

#include <filesystem>
#include <string>

// Cuts a picture into puzzles of every size and names the pieces that show too little, or the same as another: a line
// for each of them, nothing for a good picture.
std::string Judge(const std::filesystem::path& picture);
