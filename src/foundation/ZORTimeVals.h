#pragma once

namespace ZOR {

// The two deltas of a frame in seconds. What should not jump after a long stall advances by the game delta, which is
// capped; what must follow the wall clock uses the real one.
class ZORTimeVals {
 public:
  constexpr ZORTimeVals(float gameDelta, float realDelta) : _deltaGameTime(gameDelta), _deltaRealTime(realDelta) {}

  // For applying a state without advancing time.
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
