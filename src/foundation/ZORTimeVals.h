#pragma once

namespace ZOR {

// The time since the last frame, in seconds. Game time is capped, so that animations don't jump after a long pause;
// real time follows the clock.
class ZORTimeVals {
 public:
  constexpr ZORTimeVals(float gameDelta, float realDelta) : _deltaGameTime(gameDelta), _deltaRealTime(realDelta) {}

  // For updates in which no time passes.
  static const ZORTimeVals ZERO;
  static const ZORTimeVals ONE;

  constexpr float deltaGameTime() const { return _deltaGameTime; }
  constexpr float deltaRealTime() const { return _deltaRealTime; }

  constexpr ZORTimeVals operator*(const ZORTimeVals& argB) const {
    return {_deltaGameTime * argB._deltaGameTime, _deltaRealTime * argB._deltaRealTime};
  }

 private:
  float _deltaGameTime;
  float _deltaRealTime;
};

inline constexpr ZORTimeVals ZORTimeVals::ZERO{0.0f, 0.0f};
inline constexpr ZORTimeVals ZORTimeVals::ONE{1.0f, 1.0f};

}  // namespace ZOR
