#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

// The drawings of figures.svg and their colours as SVG definitions, from which cards and larger pictures are made.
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
