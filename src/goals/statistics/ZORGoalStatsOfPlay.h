#pragma once

#include "goals/statistics/ZORGoalStatInt.h"

namespace ZOR {

// Statistics of how a deal is played: moves, time, score, hints and undos.

class ZORGoalStatMoves final : public ZORGoalStatInt {
 public:
  bool Evaluate(const ZORGameLogic& argLogic) override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  bool countUndosAsMoves = true;
};

// The time that a deal takes, in seconds. Events derive classes with their own time limits.
class ZORGoalStatTime : public ZORGoalStatInt {
 public:
  bool Evaluate(const ZORGameLogic& argLogic) override;
  bool IsFailed() const override { return IsLimit() && !IsAchieved(); }
  void GetDescriptionFormatParams(std::vector<std::string>& argParams) const override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  bool displayInMinutes = false;
  bool displayAsTimeSpan = false;  // such as "2:30"
};

class ZORGoalStatScore final : public ZORGoalStatInt {
 public:
  // Only a won deal has a score.
  bool EvaluateGameWin(const ZORGameLogic& argLogic) override;
};

// How often the player got help. Most goals' texts say "without" help, so they need no number.
class ZORGoalStatHelp : public ZORGoalStatInt {
 public:
  void GetDescriptionFormatParams(std::vector<std::string>& argParams) const override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  bool ignoreDescriptionFormatParameter = false;
};

class ZORGoalStatHints final : public ZORGoalStatHelp {
 public:
  bool Evaluate(const ZORGameLogic& argLogic) override;
};

class ZORGoalStatUndos final : public ZORGoalStatHelp {
 public:
  bool Evaluate(const ZORGameLogic& argLogic) override;
  bool IsLostByUndo() const override { return IsAtLimit(); }
};

}  // namespace ZOR
