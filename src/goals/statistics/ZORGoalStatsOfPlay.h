#pragma once

#include "goals/statistics/ZORGoalStatInt.h"

namespace ZOR {

// How a deal is played: what it takes in moves and time, and which help.

class ZORGoalStatMoves final : public ZORGoalStatInt {
 public:
  bool Evaluate(const ZORGameLogic& argLogic) override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  bool countUndosAsMoves = true;
};

// In seconds. Events derive limits of their own from it.
class ZORGoalStatTime : public ZORGoalStatInt {
 public:
  bool Evaluate(const ZORGameLogic& argLogic) override;
  bool IsFailed() const override { return IsLimit() && !IsAchieved(); }
  void GetDescriptionFormatParams(std::vector<std::string>& argParams) const override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  bool displayInMinutes = false;
  bool displayAsTimeSpan = false;  // "2:30"
};

class ZORGoalStatScore final : public ZORGoalStatInt {
 public:
  // Only a won deal has one.
  bool EvaluateGameWin(const ZORGameLogic& argLogic) override;
};

// How often the player was helped. Most texts say "without", and no number.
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
