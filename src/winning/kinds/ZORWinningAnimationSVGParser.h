#pragma once

#include <glm/vec3.hpp>
#include <string>

#include "engine/core/Geometry.h"
#include "engine/core/Ref.h"
#include "winning/kinds/ZORWinningAnimationCardDestination.h"

namespace ZOR {

class ZORDeck;

// Reads figures of cards that were laid out in a drawing program. Each image of the drawing is a card. The image's file
// name says which card, for example "2x/l12h@2x.png" the Queen of Hearts. A card of normal size is 43 by 64.
//
//   <svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink">
//     <image xlink:href="2x/l1s@2x.png" width="43" height="64" x="10" y="20" transform="rotate(30)"/>
//   </svg>
class ZORWinningAnimationSVGParser {
 public:
  static constexpr int SVG_CARD_WIDTH = 43;
  static constexpr int SVG_CARD_HEIGHT = 64;

  // In Legacy drawings, a card's size also scales its position.
  enum class Reading : uint8_t { Current, Legacy };

  // Returns the cards in the order of the drawing, with y pointing up. When an image can't be read, logs an error and
  // returns only the cards before it.
  static ZORWinningAnimationCardDestinations ParseShape(const std::string& text, ZORDeck& deck,
                                                        const engine::Rect& cardRect, Reading reading);
  // Returns the scale of the first card, or 0 when there is none. Animations along a path need nothing else of a
  // drawing's cards.
  static glm::vec3 ParseCardSize(const std::string& text, const engine::Rect& cardRect);
};

}  // namespace ZOR
