#include "winning/ZORWinningAnimationsPlayer.h"

#include <algorithm>

#include "app/ZORGameManagerBase.h"
#include "engine/core/Clock.h"
#include "engine/core/Format.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"
#include "ui/manager/ZAVUIManager.h"
#include "winning/ZORWinningAnimationPreview.h"
#include "winning/ZORWinningAnimationsDebugController.h"
#include "winning/ZORWinningAnimationsList.h"

namespace ZOR {
namespace {

constexpr float QUICK_VICTORY_SECONDS = 5.0f;
constexpr float START_SECONDS = 3.0f;  // gives the game time to deal and to show its first message boxes

}  // namespace

ENGINE_COMPONENT(ZORWinningAnimationsPlayer)

ZORWinningAnimationsPlayer::ZORWinningAnimationsPlayer() : _preview(engine::Make<ZORWinningAnimationPreview>()) {}

const std::vector<engine::Ref<ZORWinningAnimationObject>>& ZORWinningAnimationsPlayer::all() const {
  return ZORGameLogic::instance()->winningAnimationsList->winningAnimationObjects;
}

void ZORWinningAnimationsPlayer::OnFrame() {
  if (!ZORGameManagerBase::instance()->isInitialized()) return;
  const float seconds = engine::Clock::deltaTime();
  if (!_controls) {
    _waited += seconds;
    if (_waited > START_SECONDS) Open();
    return;
  }
  _preview->DoUpdate({seconds, seconds});
  if (!_preview->isRunning()) return;
  const float limit = _preview->animation()->timeLimit(), duration = _preview->animation()->GetDuration();
  _controls->SetAnimationProgress(_preview->elapsedTime() / (limit > 0.0f ? std::min(limit, duration) : duration));
}

void ZORWinningAnimationsPlayer::Open() {
  using enum ZORWinningAnimationsDebugButtonType;
  const auto ui = ZAVUIManager::instance();
  ui->DismissAllViewsImmediately();
  _controls = ui->InstantiateMultiLayoutUI(screen);
  _controls->SetButtonAction(Exit, {this, &ZORWinningAnimationsPlayer::Exit});
  _controls->SetButtonAction(Previous, {this, [this] { PlayNext(-1); }});
  _controls->SetButtonAction(PlayStop, {this, &ZORWinningAnimationsPlayer::PlayOrStop});
  _controls->SetButtonAction(Next, {this, [this] { PlayNext(1); }});
  _controls->SetButtonAction(Save, {this, &ZORWinningAnimationsPlayer::SavePicture});
  _controls->SetButtonAction(TimeLimit, {this, [this] {
                                           LimitTime(!_isTimeLimited);
                                           Play(_index);
                                         }});
  ui->ShowView(_controls);
  LimitTime(false);
  Play(0);
}

// After the last animation, begins again with the first one and changes between full and short length.
void ZORWinningAnimationsPlayer::PlayNext(int32_t step) {
  const size_t count = all().size();
  if (step > 0 && _index + 1 == count) LimitTime(!_isTimeLimited);
  Play((_index + count + static_cast<size_t>(step)) % count);
}

void ZORWinningAnimationsPlayer::Play(size_t index) {
  _index = index;
  _preview->Stop();
  ZORWinningAnimationPreview::PrepareTable();
  const float limit =
      _isTimeLimited ? QUICK_VICTORY_SECONDS - ZAVUIManager::instance()->quickVictoryCardAnimationDelay() : 0.0f;
  _preview->Start(*all()[index], limit, {this, [this] { PlayNext(1); }});
  _controls->SetAnimationName(
      engine::Format("{0} {1}", all()[index]->animationName(), _preview->animation()->GetAdditionalDescription()));
  _controls->SetButtonText(ZORWinningAnimationsDebugButtonType::PlayStop, "Stop");
}

void ZORWinningAnimationsPlayer::PlayOrStop() {
  if (!_preview->isRunning()) return Play(_index);
  _preview->Stop();
  _controls->SetButtonText(ZORWinningAnimationsDebugButtonType::PlayStop, "Play");
}

void ZORWinningAnimationsPlayer::LimitTime(bool isLimited) {
  _isTimeLimited = isLimited;
  _controls->SetButtonText(ZORWinningAnimationsDebugButtonType::TimeLimit, isLimited ? "Short" : "Full");
}

// Saves a picture of the screen in the folder of the player's files.
void ZORWinningAnimationsPlayer::SavePicture() const {
  ZORUtil::TakeScreenshot(engine::Format("{0}/{1}_{2}.png", ZORUtil::GetPersistentDataPath(),
                                         all()[_index]->animationName(),
                                         static_cast<int>(_preview->elapsedTime() * 10)));
}

void ZORWinningAnimationsPlayer::Exit() {
  _preview->Stop();
  ZORWinningAnimationPreview::RestoreTable();
  ZAVUIManager::instance()->DismissView(_controls);
  enabled(false);
}

void ZORWinningAnimationsPlayer::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("screen", screen);
}

}  // namespace ZOR
