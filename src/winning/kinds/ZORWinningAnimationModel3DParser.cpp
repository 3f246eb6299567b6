#include "winning/kinds/ZORWinningAnimationModel3DParser.h"

#include <stdexcept>

#include "cards/ZORCardValues.h"
#include "cards/ZORDeck.h"
#include "engine/core/Text.h"
#include "foundation/StringExtensions.h"
#include "foundation/ZORLogger.h"

namespace ZOR {
namespace {

constexpr size_t NUM_ELEMENTS = 10;  // values in each line

// The name of a card is its rank, in one or two digits, and the letter of its suit.
engine::Ref<ZORCard> FindCard(std::string_view name, const ZORDeck::Cards& model) {
  const size_t length = name.size() == 2 ? 1 : 2;
  int32_t rank = 0;
  constexpr std::string_view SUITS = "sdch";
  const size_t suit = name.size() > length ? SUITS.find(name[length]) : std::string_view::npos;
  if (!engine::ParseWhole(name.substr(0, length), rank) || rank < 1 || rank > 13 || suit == std::string_view::npos) {
    throw std::invalid_argument("there is no card called " + std::string(name));
  }
  return model.at(suit * 13 + static_cast<size_t>(rank) - 1);
}

glm::vec3 ReadVector(const std::vector<std::string>& elements, size_t first) {
  return {StringExtensions::ToFloat(elements[first]), StringExtensions::ToFloat(elements[first + 1]),
          StringExtensions::ToFloat(elements[first + 2])};
}

// In the file z points up, in the game y does.
glm::vec3 TurnUp(glm::vec3 vector) {
  return {vector.x, vector.z, vector.y};
}

}  // namespace

glm::quat ZORWinningAnimationModel3DParser::BlenderEulerToEngineRotation(glm::vec3 radians) {
  return glm::angleAxis(-radians.z, glm::vec3(0.0f, 1.0f, 0.0f)) *
         glm::angleAxis(-radians.y, glm::vec3(0.0f, 0.0f, 1.0f)) *
         glm::angleAxis(-radians.x, glm::vec3(1.0f, 0.0f, 0.0f));
}

ZORWinningAnimationCardDestinations ZORWinningAnimationModel3DParser::ParseModel(const std::string& modelString,
                                                                                 ZORDeck& deck) {
  ZORWinningAnimationCardDestinations destinations;
  const ZORDeck::Cards model = deck.GetModelDeck();
  const std::string text = engine::ReplaceAll(engine::ReplaceAll(modelString, "\r\n", "\n"), "\r", "\n");
  std::vector<std::string> lines = engine::Split(text, "\n", engine::EmptyParts::Keep);
  if (!lines.empty() && lines.back().empty()) lines.pop_back();
  try {
    for (const std::string& line : lines) {
      const std::vector<std::string> elements = engine::Split(line, " ", engine::EmptyParts::Drop);
      if (elements.size() < NUM_ELEMENTS) throw std::invalid_argument("a card lacks numbers: " + line);
      const auto destination = std::make_shared<ZORWinningAnimationCardDestination>();
      destination->name = elements[0];
      destination->card = FindCard(elements[0], model);
      destination->position = TurnUp(ReadVector(elements, 1));
      destination->rotation = BlenderEulerToEngineRotation(ReadVector(elements, 4));
      destination->scale = TurnUp(ReadVector(elements, 7));
      if (destination->card) destinations.push_back(destination);
    }
  } catch (const std::exception& problem) {
    ZORLogger::LogErrorFormat("Error parsing Model3D: {0}", problem.what());
  }
  return destinations;
}

}  // namespace ZOR
