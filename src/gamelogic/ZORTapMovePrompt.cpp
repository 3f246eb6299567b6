#include "gamelogic/ZORTapMovePrompt.h"

#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "engine/core/Numbers.h"
#include "foundation/ZAVIStorageReader.h"
#include "foundation/ZAVIStorageWriter.h"
#include "gamelogic/input/ZORTouchInputManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {
namespace {

constexpr const char* PROMPT_STATUS_KEY = "TapMovePrompt_State";
constexpr const char* GAMES_DEALT_SINCE_INSTALL_OR_MIGRATION_KEY = "TapMovePrompt_GamesDealt";
constexpr const char* DRAGGABLE_CARDS_TAPPED_KEY = "TapMovePrompt_DraggableCardsTapped";

}  // namespace

// Players who have changed the setting for taps already know that they can tap cards, so they get no prompt.
void ZORTapMovePrompt::StartTrackingIfNeeded() {
  if (promptStatus == PromptState::Done) return;
  const ZORTapToMoveOption option = ZORGameManagerBase::instance()->baseSettings().tapToMoveOption;
  if (isTrackingStats()) {
    if (option != ZORTapToMoveOption::Auto) Complete();
    return;
  }
  promptStatus = option == ZORTapToMoveOption::Off ? PromptState::Done : PromptState::Tracking;
  if (isTrackingStats()) gamesDealt = draggableCardsTapped = 0;
}

void ZORTapMovePrompt::TrackGameDealt() {
  Count(gamesDealt);
}

void ZORTapMovePrompt::TrackTapMove() {
  Count(draggableCardsTapped);
}

void ZORTapMovePrompt::Count(int32_t& counter) {
  if (!isTrackingStats()) return;
  engine::CountUp(counter);
  if (AreStatsPastThresholds()) Complete();
}

bool ZORTapMovePrompt::ShouldShowPrompt() const {
  return isTrackingStats() && gamesDealt > DEFAULT_MINIMUM_GAMES_DEALT && !AreStatsPastThresholds();
}

bool ZORTapMovePrompt::AttemptToShow() {
  if (ZORTouchInputManager::instance()->GetCurrTapToMoveOption() == ZORTapToMoveOption::Off) {
    Complete();
    return false;
  }
  if (!ShouldShowPrompt()) return false;

  const auto ui = ZAVUIManagerBase::instance();
  const auto box = ui->CreateMessageBox();
  box->SetTitle(ZORLocalization::Get(LocKey::ZOR::TAP_MOVE_PROMPT_TITLE))
      .SetMainText(ZORLocalization::Get(LocKey::ZOR::TAP_MOVE_PROMPT_MESSAGE))
      .SetImage("Message Box Images/Img_Popup_Icon_MessageBox_Zaror_Uzav_")
      .SetButton1(ZORLocalization::Get(LocKey::ZOR::AWESOME))
      .SetButton2Active(false);
  ui->ShowMessageBox(box);
  ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, ZORAnalyticsKeys::TAP_MOVE_PROMPT_SHOWN);
  Complete();
  return true;
}

void ZORTapMovePrompt::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetInt(PROMPT_STATUS_KEY, static_cast<int32_t>(promptStatus));
  if (!isTrackingStats()) return;
  writer.SetInt(GAMES_DEALT_SINCE_INSTALL_OR_MIGRATION_KEY, gamesDealt);
  writer.SetInt(DRAGGABLE_CARDS_TAPPED_KEY, draggableCardsTapped);
}

void ZORTapMovePrompt::LoadMyData(ZAVIStorageReader& reader) {
  promptStatus = static_cast<PromptState>(reader.GetInt(PROMPT_STATUS_KEY, 0));
  if (!isTrackingStats()) return;
  gamesDealt = reader.GetInt(GAMES_DEALT_SINCE_INSTALL_OR_MIGRATION_KEY, 0);
  draggableCardsTapped = reader.GetInt(DRAGGABLE_CARDS_TAPPED_KEY, 0);
}

}  // namespace ZOR
