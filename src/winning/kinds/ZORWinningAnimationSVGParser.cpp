#include "winning/kinds/ZORWinningAnimationSVGParser.h"

#include <cctype>
#include <glm/geometric.hpp>
#include <glm/gtc/matrix_transform.hpp>
#include <glm/trigonometric.hpp>
#include <stdexcept>
#include <vector>

#include "cards/ZORCardValues.h"
#include "cards/ZORDeck.h"
#include "engine/core/Text.h"
#include "engine/core/Xml.h"
#include "engine/scene/Transform.h"
#include "foundation/StringExtensions.h"
#include "foundation/ZORLogger.h"

namespace ZOR {
namespace {

using Parser = ZORWinningAnimationSVGParser;
using Reading = Parser::Reading;

constexpr std::string_view SVG_NAMESPACE = "http://www.w3.org/2000/svg";
constexpr std::string_view XLINK_NAMESPACE = "http://www.w3.org/1999/xlink";
constexpr std::string_view CARD_MARK = "2x/l";
constexpr glm::vec2 CARD_SIZE(Parser::SVG_CARD_WIDTH, Parser::SVG_CARD_HEIGHT);

// --- Names of namespaces ---

// Finds the prefix of an XML namespace, such as "xlink:". Looks only at the outermost element, where drawing programs
// declare their namespaces. Returns false when the namespace isn't declared.
bool FindPrefix(const engine::Xml& root, std::string_view wanted, std::string& prefix) {
  bool isFound = false;
  for (const auto& [name, value] : root.attributes()) {
    if (value != wanted || !name.starts_with("xmlns")) continue;
    prefix = name == "xmlns" ? "" : std::string(name.substr(6)) + ":";
    isFound = true;
    if (prefix.empty()) break;  // of several prefixes, drawing programs use the empty one
  }
  return isFound;
}

// --- Transforms ---

glm::mat4 Translation(float x, float y) {
  return glm::translate(glm::mat4(1.0f), {x, y, 0.0f});
}
glm::mat4 Scaling(float x, float y) {
  return glm::scale(glm::mat4(1.0f), {x, y, 1.0f});
}
// Makes a matrix from the six numbers in a drawing. In drawings, y points down.
glm::mat4 FromSixNumbers(const float* n) {
  glm::mat4 matrix(1.0f);
  matrix[0] = {n[0], -n[1], 0.0f, 0.0f};
  matrix[1] = {-n[2], n[3], 0.0f, 0.0f};
  matrix[3] = {n[4], -n[5], 0.0f, 1.0f};
  return matrix;
}

bool IsDigit(char c) {
  return std::isdigit(static_cast<unsigned char>(c)) != 0;
}

// Returns all plain decimal numbers of a text, whatever stands between them.
std::vector<float> ExtractNumbers(std::string_view text) {
  std::vector<float> numbers;
  for (size_t i = 0; i < text.size();) {
    if (!IsDigit(text[i])) {
      ++i;
      continue;
    }
    const size_t begin = i > 0 && text[i - 1] == '-' ? i - 1 : i;
    const auto skipDigits = [&] {
      while (i < text.size() && IsDigit(text[i])) ++i;
    };
    skipDigits();
    if (i + 1 < text.size() && text[i] == '.' && IsDigit(text[i + 1])) {
      ++i;
      skipDigits();
    }
    numbers.push_back(StringExtensions::ToFloat(text.substr(begin, i - begin)));
  }
  return numbers;
}

glm::mat4 ParseFunction(std::string_view function) {
  const std::vector<float> numbers = ExtractNumbers(function.substr(function.find('(')));
  const auto number = [&numbers](size_t i, float otherwise = 0.0f) {
    return i < numbers.size() ? numbers[i] : otherwise;
  };
  if (function.starts_with("translate")) return Translation(number(0), -number(1));
  if (function.starts_with("scale")) return Scaling(number(0, 1.0f), number(1, number(0, 1.0f)));
  if (function.starts_with("rotate")) {
    return Translation(number(1), -number(2)) *
           glm::rotate(glm::mat4(1.0f), -glm::radians(number(0)), {0.0f, 0.0f, 1.0f}) *
           Translation(-number(1), number(2));
  }
  glm::mat4 matrix(1.0f);
  if (function.starts_with("skewX")) matrix[1][0] = -std::tan(glm::radians(number(0)));
  if (function.starts_with("skewY")) matrix[0][1] = -std::tan(glm::radians(number(0)));
  if (function.starts_with("matrix") && numbers.size() == 6) return FromSixNumbers(numbers.data());
  return matrix;
}

// Reads a text such as "translate(10 20) rotate(30)". Unknown functions are ignored.
glm::mat4 ParseTransform(std::string_view text) {
  glm::mat4 transform(1.0f);
  while (!text.empty()) {
    const size_t open = text.find('('), close = text.find(')', open);
    if (open == std::string_view::npos || close == std::string_view::npos) break;
    size_t begin = open;
    while (begin > 0 && (std::isalnum(static_cast<unsigned char>(text[begin - 1])) || text[begin - 1] == '_')) --begin;
    if (begin < open && close > open + 1) transform *= ParseFunction(text.substr(begin, close - begin));
    text.remove_prefix(close + 1);
  }
  return transform;
}

// Reads only "matrix(a b c d e f)", with one blank or comma between the numbers.
glm::mat4 ParseLegacyTransform(std::string text) {
  for (char& c : text) {
    if (std::string_view("[(,)]").find(c) != std::string_view::npos) c = ' ';
  }
  const std::vector<std::string> pieces = engine::Split(text, " ", engine::EmptyParts::Keep);
  if (pieces.empty() || pieces[0] != "matrix") return glm::mat4(1.0f);
  if (pieces.size() < 7) throw std::invalid_argument("a matrix has six numbers: " + text);
  float numbers[6];
  for (size_t i = 0; i < 6; ++i) numbers[i] = StringExtensions::ToFloat(pieces[i + 1]);
  return FromSixNumbers(numbers);
}

// --- Cards ---

// Reads the place of a card in the picture that the cards will form. The scale is relative to the size of the cards on
// the table.
void Place(const engine::Xml& image, const engine::Rect& cardRect, Reading reading,
           ZORWinningAnimationCardDestination& destination) {
  const auto number = [&image](std::string_view name) { return StringExtensions::ToFloat(image.Attribute(name)); };
  const glm::vec2 size = glm::vec2(number("width"), number("height")) / CARD_SIZE;
  const glm::mat4 corner = Translation(number("x"), -number("y")), scaling = Scaling(size.x, size.y);
  const glm::mat4 toCenter = Translation(CARD_SIZE.x / 2.0f, -CARD_SIZE.y / 2.0f);
  const std::string transform(image.Attribute("transform"));
  const bool isLegacy = reading == Reading::Legacy;
  const glm::mat4 placement = isLegacy ? ParseLegacyTransform(transform) * scaling * corner * toCenter
                                       : ParseTransform(transform) * corner * scaling * toCenter;

  destination.position = placement[3];
  const float width = glm::length(placement[0]), height = glm::length(placement[1]);
  if (height > 0.00001f) destination.rotation = engine::LookRotation(placement[2], placement[1]);
  const glm::vec2 stretch = isLegacy ? glm::vec2(width, height) : glm::vec2(std::min(width, height));
  destination.scale = glm::vec3(stretch * CARD_SIZE / cardRect.size(), 1.0f);
}

ZORCardSuit SuitOf(char letter) {
  constexpr std::string_view LETTERS = "sdch";
  const size_t place = LETTERS.find(letter);
  if (place == std::string_view::npos) throw std::invalid_argument(std::string("no suit is called ") + letter);
  return static_cast<ZORCardSuit>(place + 1);
}

engine::Ref<ZORCard> FindCard(const std::string& reference, const ZORDeck::Cards& model) {
  if (reference.empty()) throw std::invalid_argument("'href' is null or empty");
  const size_t mark = StringExtensions::IndexOf(reference, CARD_MARK, 0, true);
  const size_t begin = mark + CARD_MARK.size();
  if (mark == std::string::npos || begin + 2 >= reference.size()) {
    throw std::invalid_argument("no card is named by " + reference);
  }
  const size_t length = reference[begin + 2] == '@' ? 1 : 2;
  const int32_t rank = StringExtensions::ToInt32(reference.substr(begin, length));
  if (rank < 1 || rank > 13) throw std::invalid_argument("there is no such rank: " + reference);
  const ZORCardSuit suit = SuitOf(reference[begin + length]);
  return model.at(static_cast<size_t>(ZORDeck::GetCardIndexForStandardDeck(static_cast<ZORCardRank>(rank), suit)));
}

// Calls `work` for each element of this name, in the order of the drawing, until `work` returns false.
template <class Work>
bool Each(const engine::Xml& element, const std::string& name, const Work& work) {
  if (element.name() == name && !work(element)) return false;
  for (const engine::Xml& child : element.Children()) {
    if (!Each(child, name, work)) return false;
  }
  return true;
}

// Calls `work` with each image of the drawing and the name of the picture that the image shows.
template <class Work>
void ReadImages(const std::string& text, Work work) {
  try {
    engine::Xml root;
    std::string problem, svg, xlink;
    if (!engine::Xml::Parse(text, root, &problem)) throw std::invalid_argument(problem);
    if (!FindPrefix(root, SVG_NAMESPACE, svg)) return;
    const bool hasLinks = FindPrefix(root, XLINK_NAMESPACE, xlink);
    Each(root, svg + "image", [&](const engine::Xml& image) {
      return work(image, std::string(hasLinks ? image.Attribute(xlink + "href") : std::string_view()));
    });
  } catch (const std::exception& problem) {
    ZORLogger::LogErrorFormat("Error parsing SVG: {0}", problem.what());
  }
}

}  // namespace

ZORWinningAnimationCardDestinations ZORWinningAnimationSVGParser::ParseShape(const std::string& text, ZORDeck& deck,
                                                                             const engine::Rect& cardRect,
                                                                             Reading reading) {
  ZORWinningAnimationCardDestinations destinations;
  const ZORDeck::Cards model = deck.GetModelDeck();
  ReadImages(text, [&](const engine::Xml& image, const std::string& reference) {
    const auto destination = std::make_shared<ZORWinningAnimationCardDestination>();
    Place(image, cardRect, reading, *destination);
    destination->name = reference;
    destination->card = FindCard(reference, model);
    if (destination->card) destinations.push_back(destination);
    return true;
  });
  return destinations;
}

glm::vec3 ZORWinningAnimationSVGParser::ParseCardSize(const std::string& text, const engine::Rect& cardRect) {
  ZORWinningAnimationCardDestination first;
  first.scale = glm::vec3(0.0f);
  ReadImages(text, [&](const engine::Xml& image, const std::string&) {
    Place(image, cardRect, Reading::Legacy, first);
    return false;
  });
  return first.scale;
}

}  // namespace ZOR
