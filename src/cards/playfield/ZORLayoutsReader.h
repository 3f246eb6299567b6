#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace ZOR {

// Where the stacks of a layout stand and which cards cover others, for games with many layouts. All of them are in one
// XML file:
//
//   <layouts>
//     <layout name="Pyramid" id="3" normalWeight="2">
//       <tableau cards="OO" x="0.5" y="-1" rotation="15" blockedBy="4,5" CardsCount="1"/>    "OO": face up
//     </layout>
//   </layouts>
class ZORLayoutsReader {
 public:
  struct TableauCard {
    bool showingFront = false;
    glm::vec2 position{0.0f};
    float rotation = 0.0f;
    std::vector<int32_t> blockedByList;
    int32_t stackCount = 0;
  };
  struct Layout {
    std::string name;
    int32_t id = 0;
    std::vector<TableauCard> cards;
    int32_t normalWeight = 1;
    int32_t overrideWeight = -1;  // below 0: none

    int32_t weight() const { return overrideWeight >= 0 ? overrideWeight : normalWeight; }
  };

  static constexpr std::string_view DEFAULT_LAYOUT_XML_FILENAME = "allLayoutsXml";

  // Throws when the file is missing or a layout lacks what it needs; those before it stay.
  void LoadLayouts(const std::string& argLayoutFileName = std::string(DEFAULT_LAYOUT_XML_FILENAME));
  const Layout* GetLayout(int32_t id) const;  // null when there is none
  int32_t NumLayouts() const { return static_cast<int32_t>(allTableauLayouts.size()); }
  void SetLayoutOverrideWeights(const std::unordered_map<int32_t, int32_t>& weightOverrides);

 private:
  std::unordered_map<int32_t, Layout> allTableauLayouts;
};

}  // namespace ZOR
