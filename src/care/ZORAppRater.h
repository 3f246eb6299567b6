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

// What its message box says. An empty text stands for the usual one.
struct ZORAppRaterMessageBoxConfig {
  std::string titleText;
  std::string mainText;
  std::string imageName = "Message Box Images/Img_Popup_Icon_ThumbsUp_";
  std::string noButtonText;
  std::string yesButtonText;
  bool hasDontRemindCheckBox = true;
  std::string dontRemindCheckBoxText;
  engine::Callback<> customRateAction;  // in place of the store's page
};

// Asks the player to rate the game, on a few days of a year and never again in that year once it has been done or
// declined for good. The store's own sheet comes first; where that fails, a message box leads to the store.
class ZORAppRater final : public engine::Object, public virtual ZAVISaveable {
 public:
  ZORAppRater();

  ZORAppRaterMessageBoxConfig& messageBoxConfig() { return _messageBoxConfig; }
  engine::Callback<> onShowingCallback;
  engine::Callback<> onDismissedCallback;  // of the message box

  // Prompt days count from the start of a cycle. A new cycle begins argDaysBetweenCycles days after the last prompt.
  void SetupWithListOfPromptDays(int32_t argDaysBetweenPrompts, int32_t argDaysBetweenCycles,
                                 const std::vector<int32_t>& argPromptDays);
  // Asks the store for its sheet if one is due soon.
  void PrepareRaterIfNeeded();
  // Answers whether it was time to ask.
  bool Show();
  // Begins a new cycle, in which the player hasn't been asked yet.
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
  engine::DateTime lastPromptShownDateTime;  // the zero date: never
  bool dontShowAgain = false;
  bool rated = false;

  engine::DateTime lastRequest;  // UTC
  bool isLoadingReview = false;
  bool isWaitingToShow = false;
  std::optional<engine::StoreReviewError> loadedReview;
  engine::Ref<ZORMessageBoxController> messageBox;
};

}  // namespace ZOR
