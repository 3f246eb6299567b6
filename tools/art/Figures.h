#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

// Turns the drawings of figures.svg and their colours into SVG definitions. Cards and larger pictures are made from
// these definitions.
class Figures {
 public:
  explicit Figures(const std::filesystem::path& vectors);

  // Suits are "spade", "heart", "club" and "diamond". "colours" is a group in colours.xml. Colours that this group
  // lacks come from the group "light".
  std::string Definitions(const std::vector<std::string>& suits, const std::string& colours) const;

 private:
  std::string Inks(const std::string& suit, const std::string& colours) const;

  std::string _drawings;
  std::filesystem::path _colours;
};

void ReplaceAll(std::string& text, std::string_view what, std::string_view with);
