#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace engine {
class Xml;
}

namespace ZOR {

// Reads where the cards of each layout lie and which cards block others, for games with many layouts. All layouts stand
// in one XML file:
//
//   <layouts>
//     <layout name="Pyramid" id="3" normalWeight="2">
//       <tableau cards="OO" x="0.5" y="-1" rotation="15" blockedBy="4,5" CardsCount="1"/>    "OO": face up
//     </layout>
//   </layouts>
//
// A game whose layouts have further values derives its own classes from this one and from Layout.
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
    virtual ~Layout() = default;

    std::string name;
    int32_t id = 0;
    std::vector<TableauCard> cards;
    int32_t normalWeight = 1;
    int32_t overrideWeight = -1;  // below 0 when there is none

    int32_t weight() const { return overrideWeight >= 0 ? overrideWeight : normalWeight; }
  };

  virtual ~ZORLayoutsReader() = default;

  static constexpr std::string_view DEFAULT_LAYOUT_XML_FILENAME = "allLayoutsXml";

  // Throws when the file is missing or a layout is incomplete. Layouts that come before the incomplete one are kept.
  void LoadLayouts(const std::string& argLayoutFileName = std::string(DEFAULT_LAYOUT_XML_FILENAME));
  const Layout* GetLayout(int32_t id) const;  // null when there is none
  int32_t NumLayouts() const { return static_cast<int32_t>(allTableauLayouts.size()); }
  void SetLayoutOverrideWeights(const std::unordered_map<int32_t, int32_t>& weightOverrides);

 protected:
  virtual std::unique_ptr<Layout> CreateLayout() const { return std::make_unique<Layout>(); }
  virtual std::unique_ptr<Layout> ParseLayoutNode(const engine::Xml& element) const;
  // A layout replaces an earlier one with the same id.
  virtual void AddLayout(std::unique_ptr<Layout> layout);

 private:
  std::unordered_map<int32_t, std::unique_ptr<Layout>> allTableauLayouts;
};

}  // namespace ZOR
