#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

// What cards and larger pictures are composed of, as SVG definitions: the drawings of figures.svg and their inks.
class Figures {
 public:
  explicit Figures(const std::filesystem::path& vectors);

  // Suits are "spade", "heart", "club" and "diamond". "colours" names the group in colours.xml that comes before the
  // light cards' own.
  std::string Definitions(const std::vector<std::string>& suits, const std::string& colours) const;

 private:
  std::string Inks(const std::string& suit, const std::string& colours) const;

  std::string _drawings;
  std::filesystem::path _colours;
};

void ReplaceAll(std::string& text, std::string_view what, std::string_view with);
