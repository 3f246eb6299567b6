#include "cards/playfield/ZORLayoutsReader.h"

#include <functional>
#include <stdexcept>

#include "engine/assets/Assets.h"
#include "engine/core/Text.h"
#include "engine/core/Xml.h"
#include "foundation/StringExtensions.h"

namespace ZOR {

namespace {

using engine::Xml;
using StringExtensions::ToFloat;
using StringExtensions::ToInt32;

std::string_view Required(const Xml& element, std::string_view attribute) {
  if (element.Has(attribute)) return element.Attribute(attribute);
  throw std::runtime_error("A " + std::string(element.name()) + " lacks its " + std::string(attribute));
}

// Reads a whole number, and throws when the text isn't one.
int32_t Strict(const Xml& element, std::string_view attribute, int32_t otherwise) {
  if (element.Has(attribute) && !engine::ParseWhole(element.Attribute(attribute), otherwise)) {
    throw std::runtime_error(std::string(attribute) + " is no number");
  }
  return otherwise;
}

ZORLayoutsReader::TableauCard ReadCard(const Xml& element) {
  ZORLayoutsReader::TableauCard card;
  card.showingFront = Required(element, "cards") == "OO";
  card.position = {ToFloat(Required(element, "x")), ToFloat(Required(element, "y"))};
  card.rotation = ToFloat(element.Attribute("rotation"));
  for (const std::string& one : engine::Split(element.Attribute("blockedBy"), ",", engine::EmptyParts::Drop)) {
    card.blockedByList.push_back(ToInt32(one, -1));
  }
  card.stackCount = Strict(element, "CardsCount", 0);
  return card;
}

}  // namespace

std::unique_ptr<ZORLayoutsReader::Layout> ZORLayoutsReader::ParseLayoutNode(const Xml& element) const {
  std::unique_ptr<Layout> layout = CreateLayout();
  layout->name = Required(element, "name");
  layout->id = ToInt32(Required(element, "id"));
  layout->normalWeight = Strict(element, "normalWeight", 1);
  for (const Xml& card : element.Children("tableau")) layout->cards.push_back(ReadCard(card));
  return layout;
}

void ZORLayoutsReader::AddLayout(std::unique_ptr<Layout> layout) {
  const int32_t id = layout->id;
  allTableauLayouts[id] = std::move(layout);
}

void ZORLayoutsReader::LoadLayouts(const std::string& argLayoutFileName) {
  allTableauLayouts.clear();
  std::string text, error;
  Xml root;
  if (!engine::Assets::ReadFile(argLayoutFileName + ".xml", text)) throw std::runtime_error("There are no layouts");
  if (!Xml::Parse(text, root, &error)) throw std::runtime_error(error);
  // Finds layouts at any depth of the file.
  const std::function<void(const Xml&)> read = [&](const Xml& element) {
    if (element.name() == "layout") AddLayout(ParseLayoutNode(element));
    for (const Xml& child : element.Children()) read(child);
  };
  read(root);
}

const ZORLayoutsReader::Layout* ZORLayoutsReader::GetLayout(int32_t id) const {
  const auto found = allTableauLayouts.find(id);
  return found == allTableauLayouts.end() ? nullptr : found->second.get();
}

void ZORLayoutsReader::SetLayoutOverrideWeights(const std::unordered_map<int32_t, int32_t>& weightOverrides) {
  for (const auto& [id, weight] : weightOverrides) {
    const auto found = allTableauLayouts.find(id);
    if (found != allTableauLayouts.end()) found->second->overrideWeight = weight;
  }
}

}  // namespace ZOR
