#pragma once

#include <string>

#include "winning/kinds/ZORWinningAnimationCardDestination.h"

namespace ZOR {

class ZORDeck;

// Reads sculptures of cards from files that a modelling program has written. Each line has a card's name, position,
// rotation in radians and scale. Coordinates are right-handed, z points up, and a card is 64 units high.
//
//   12h  0 -10.5 3  0 0 1.5708  0.2 0.2 0.2
class ZORWinningAnimationModel3DParser {
 public:
  // When a line can't be read, logs an error and returns the cards of the lines before it.
  static ZORWinningAnimationCardDestinations ParseModel(const std::string& modelString, ZORDeck& deck);
  static glm::quat BlenderEulerToEngineRotation(glm::vec3 radians);
};

}  // namespace ZOR
