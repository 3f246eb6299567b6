#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Geometry.h"
#include "engine/core/Ref.h"
#include "engine/text/SpriteSet.h"
#include "engine/text/TextMaterial.h"
#include "engine/text/TextStyle.h"

namespace engine {

// The text of a label without its marks, and the styles, links and pictures that the marks stand for:
//
//   <b> <i> <u> <s>                 bold, italic, underlined, struck through
//   <size=80> <size=120%>           in units, or as a share of the label's size
//   <color=#FF0016> <#FF0016>       also by name: white, black, red, green, blue, yellow, orange, purple, grey
//   <link="id">                     found under a point by Label::FindLink
//   <material="Outlined">           a TextMaterial of the folder fonts/
//   <sprite name="Hearts" color=#FF0016>   a picture of the label's sprite set; also by index=0
//   <sprite="FontSuitsGold" name="Hearts"> one of another set of the folder fonts/
//   <br>                            a new line
//
// A mark such as <b> counts until </b> or the end of the text. Unknown marks are shown like other text.
struct RichText {
  struct Run {
    uint32_t start = 0;  // in bytes; a run ends where the next one starts
    float size = 0.0f;   // in units; 0 for the label's size
    float scale = 1.0f;  // factor for the size
    TextStyle style = TextStyle::Normal;
    std::optional<Color> color;
    std::optional<Ref<TextMaterial>> material;
    int link = -1;  // index in `links`; -1 for none
  };
  struct Picture {
    uint32_t at = 0;  // byte of the character U+FFFC that stands in for the picture
    Ref<SpriteSet> set;
    SpriteSet::Entry entry;
    Color color;
  };

  std::string text;
  std::vector<Run> runs;  // the first one starts at 0
  std::vector<Picture> pictures;
  std::vector<std::string> links;

  // Replaces the old text and reuses its memory.
  void Parse(std::string_view marked, const Ref<SpriteSet>& pictureSet);
  void TakePlain(std::string_view plain);
  static std::string ToUpperCase(std::string_view marked);  // doesn't change marks such as <b>
  const Run& RunAt(uint32_t byte) const;
};

}  // namespace engine
