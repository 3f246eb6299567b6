#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "care/notifications/ZORNotification.h"
#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "foundation/ZORRestoreSalt.h"
#include "foundation/ZORSingletonManagerBehaviour.h"
#include "services/network/AnalyticsServices.h"

namespace ZOR {

class ZORGameWonResult;
class ZORInternalBannerAdDefinition;
class ZORPuzzleDescriptor;
class ZORPuzzleProgress;
class ZORPuzzleUpdateResult;

// A collection of puzzles, built one after the other. The first win of each day brings two pieces, and a finished
// puzzle brings a background for the table.
// This game doesn't use the class.
class ZORPuzzleManager final : public ZORSingletonManagerBehaviour<ZORPuzzleManager>,
                               public virtual ZAVINotificationProvider {
 public:
  static constexpr ZORRestoreSalt PUZZLE_RESTORE_MD5_SALT{"Puzzles", 14};

  // Set in the scene.
  std::vector<engine::Ref<ZORPuzzleDescriptor>> puzzleDescriptors;  // in the order in which players build them
  int32_t firstPuzzleStartNumPiecesLeft = 4;
  engine::Ref<ZORInternalBannerAdDefinition> puzzleGalleryBannerAdDefinition;  // none by default

  // --- Pieces ---

  bool CanAwardNewPieceNow() const;  // once a day
  std::shared_ptr<ZORPuzzleUpdateResult> AwardNewPieceIfPossible();
  int32_t AwardNewPiece();
  // Finishes as many puzzles as a link from customer support says. The hash proves that the link is genuine.
  void AttemptPuzzleRestoreFromUrl(const std::string& argPuzzles, const std::string& argHash);

  // --- The state of the collection ---

  bool HasIncompletePuzzles() const { return _numPuzzlesCompleted < GetNumPuzzles(); }
  int32_t GetNumPuzzles() const { return static_cast<int32_t>(puzzleDescriptors.size()); }
  int32_t GetNumPuzzlesCompleted() const { return _numPuzzlesCompleted; }
  int32_t GetNumPiecesEarned() const { return numPiecesEarned; }
  // Null when all puzzles are complete.
  const std::shared_ptr<ZORPuzzleProgress>& currPuzzleProgress() const { return _currPuzzleProgress; }
  std::optional<int32_t> GetNumMissingPieces() const;  // of the present puzzle
  // The ids of the backgrounds that players win with the current and with the next puzzle. -1 if there is no such
  // puzzle.
  int32_t GetCustomizationIDForInProgressPuzzle() const;
  int32_t GetCustomizationIDForNextPuzzle() const;
  // Returns the puzzle whose reward is this background, or the first puzzle when no puzzle has this reward.
  engine::Ref<ZORPuzzleDescriptor> GetPuzzleDescriptorFromResourceId(int32_t id) const;
  bool ShouldAwardPuzzleDayOne() const { return canObtainPuzzleDayOne; }
  bool ShouldShowPuzzlePieceVisuals() const { return puzzlePieceVisualsEnabled; }
  bool ShouldSuppressPuzzlePiecePrompt() const { return false; }
  // argResult is null when a deal begins.
  void AddPuzzleDealParameters(ZOREventParameters& argParameters, const ZORGameWonResult* argResult) const;

  // --- Prompts ---

  bool AttemptToShowFirstPieceEarnedExplanationPopup();
  bool AttemptToShowEndOfContentPrompt();
  // Shows how a background of the collection looks on the player's own table.
  static void ShowCustomizePreview(int32_t background, const engine::Callback<>& onSet,
                                   const engine::Callback<>& onCancel);

  // --- Reminders of the next piece: ZORPuzzleManager_Reminders.cpp ---

  bool puzzlePieceNotificationsEnabled() const { return _puzzlePieceNotificationsEnabled; }
  // Asks the phone for permission first.
  void SetPuzzlePieceNotificationsEnabled(bool argEnabled);
  // The callback gets whether the phone allows notifications. Without argOnlyEnableIfPermissionGranted, the phone isn't
  // asked and the answer is true.
  void EnablePuzzlePieceNotifications(engine::Callback<bool> argOnAnswered, bool argOnlyEnableIfPermissionGranted);
  // Players who hide the pieces get no reminders of them.
  void SetPuzzlePieceVisualsEnabled(bool argEnabled);
  std::vector<ZORNotification> GetLocalNotificationsToSchedule() override;
  void OnAppResume() { VerifyNotificationsEligibility(); }

  void DoFirstUpdate() override;
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<ZORPuzzleDescriptor> GetPuzzleDescriptorFromPuzzleId(int32_t id) const;
  void SetUpPuzzle();
  void DoSetPuzzlePieceNotificationsEnabled(bool enabled);
  void ShowOpenOSNotificationPagePrompt();
  void VerifyNotificationsEligibility();

  // Set in the scene.
  bool canObtainPuzzleDayOne = true;
  int32_t notificationHour = 20;

  int32_t numPiecesEarned = 0;
  int32_t _numPuzzlesCompleted = 0;
  engine::DateTime lastPieceAwardedDateTime;
  std::shared_ptr<ZORPuzzleProgress> _currPuzzleProgress;
  bool puzzlePieceVisualsEnabled = false;
  bool _puzzlePieceNotificationsEnabled = false;
  bool hasSeenFirstPieceEarnedExplanation = false;
  bool hasSeenEndOfContentPopup = false;
};

}  // namespace ZOR
