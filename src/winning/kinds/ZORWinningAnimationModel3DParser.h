#pragma once

#include <string>

#include "winning/kinds/ZORWinningAnimationCardDestination.h"

namespace ZOR {

class ZORDeck;

// Reads sculptures of cards as a modelling program writes them: a line for each card with its name, place, turn in
// radians and scale, all right-handed and with z upwards. A card is 64 units high.
//
//   12h  0 -10.5 3  0 0 1.5708  0.2 0.2 0.2
class ZORWinningAnimationModel3DParser {
 public:
  // After an error, which is logged, the cards before it.
  static ZORWinningAnimationCardDestinations ParseModel(const std::string& modelString, ZORDeck& deck);
  static glm::quat BlenderEulerToEngineRotation(glm::vec3 radians);
};

}  // namespace ZOR
