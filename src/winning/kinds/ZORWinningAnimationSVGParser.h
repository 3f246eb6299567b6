#pragma once

#include <glm/vec3.hpp>
#include <string>

#include "engine/core/Geometry.h"
#include "engine/core/Ref.h"
#include "winning/kinds/ZORWinningAnimationCardDestination.h"

namespace ZOR {

class ZORDeck;

// Reads figures that were laid out in a drawing program. Each picture of the drawing is a card: its reference names it,
// "…2x/l12h@2x.png" the Queen of Hearts, and its rectangle says where the card lies, 43 by 64 at its usual size. Groups
// and all else are ignored.
//
//   <svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink">
//     <image xlink:href="2x/l1s@2x.png" width="43" height="64" x="10" y="20" transform="rotate(30)"/>
//   </svg>
class ZORWinningAnimationSVGParser {
 public:
  static constexpr int SVG_CARD_WIDTH = 43;
  static constexpr int SVG_CARD_HEIGHT = 64;

  // Older drawings place a card by one matrix, which also stretches the way to it.
  enum class Reading : uint8_t { Current, Legacy };

  // In the order of the drawing, with y upwards. After an error, which is logged, the cards before it.
  static ZORWinningAnimationCardDestinations ParseShape(const std::string& text, ZORDeck& deck,
                                                        const engine::Rect& cardRect, Reading reading);
  // The scale of the first card, for animations that take only that from a drawing. 0 when there is none.
  static glm::vec3 ParseCardSize(const std::string& text, const engine::Rect& cardRect);
};

}  // namespace ZOR
