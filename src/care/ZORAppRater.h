#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "engine/device/StoreReview.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

class ZORMessageBoxController;

// The texts of the message box that asks for a rating. An empty text stands for the default one.
struct ZORAppRaterMessageBoxConfig {
  std::string titleText;
  std::string mainText;
  std::string imageName = "Message Box Images/Img_Popup_Icon_ThumbsUp_";
  std::string noButtonText;
  std::string yesButtonText;
  bool hasDontRemindCheckBox = true;
  std::string dontRemindCheckBoxText;
  engine::Callback<> customRateAction;  // if set, runs instead of opening the store's page
};

// Asks players to rate the game, on a few days of a year. After a rating or a final "no" the player isn't asked again
// in that year. The store's own rating window is used if possible, and a message box otherwise.
class ZORAppRater final : public engine::Object, public virtual ZAVISaveable {
 public:
  ZORAppRater();

  ZORAppRaterMessageBoxConfig& messageBoxConfig() { return _messageBoxConfig; }
  engine::Callback<> onShowingCallback;
  engine::Callback<> onDismissedCallback;  // when the message box was closed

  // argPromptDays are the days of a cycle from which the player may be asked again. A new cycle begins
  // argDaysBetweenCycles days after the last prompt.
  void SetupWithListOfPromptDays(int32_t argDaysBetweenPrompts, int32_t argDaysBetweenCycles,
                                 const std::vector<int32_t>& argPromptDays);
  // Loads the store's rating window if the player is to be asked soon.
  void PrepareRaterIfNeeded();
  // Asks the player for a rating, unless it is too early to ask again. Returns whether the player was asked.
  bool Show();
  // Forgets the player's answers. The prompts begin again, with argStartDateTime as their first day.
  void Reset(engine::DateTime argStartDateTime);

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  static constexpr int32_t ANDROID_GOOGLE_REVIEW_VERSION = 21;

  void CheckForNewCycle(engine::DateTime now);
  bool ShouldShowNow(engine::DateTime now) const;
  bool IsGoogleReviewsSupported() const;
  void PreloadGooglePlayReviewIfNeeded();
  void OnReviewReady(engine::StoreReviewError result);
  void ShowReview();
  void ShowMessageBox();
  void OnLater();
  void OnRate();

  ZORAppRaterMessageBoxConfig _messageBoxConfig;
  int32_t daysBetweenPrompts = 0;
  int32_t daysBetweenCycles = 0;
  std::vector<int32_t> promptDaysList;

  engine::DateTime startDateTime;
  int32_t numPromptsShown = 0;
  engine::DateTime lastPromptShownDateTime;  // empty if the player was never asked
  bool dontShowAgain = false;
  bool rated = false;

  engine::DateTime lastRequest;  // in UTC
  bool isLoadingReview = false;
  bool isWaitingToShow = false;
  std::optional<engine::StoreReviewError> loadedReview;
  engine::Ref<ZORMessageBoxController> messageBox;
};

}  // namespace ZOR
