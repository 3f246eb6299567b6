#include "app/PendingLink.h"
#include "app/ZORGameManagerBase.h"
#include "events/travel/ZORTravelSouvenirEventsManager.h"
#include "foundation/DelegateExtensions.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"
#include "tween/ZORGenericTweener.h"
#include "ui/framework/audio/ZORAudioHook.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/framework/widgets/ZAVUIGenieEffect.h"
#include "ui/game/playmenu/ZORPlayMenuController.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/ZORPrompt.h"
#include "winning/ZORWinningSequenceQueue.h"

namespace ZOR {

// --- Links ---

LinkStatus ZAVUIManager::CanDeepLinkToView() const {
  const auto logic = ZORGameLogic::instance();
  if (!IsInputEnabled() || logic->isAutoCompleteRunning() || logic->IsWaitingOnAnimationForGameWon() ||
      (logic->winningSequencesQueue && logic->winningSequencesQueue->IsSequencePlaying())) {
    return LinkStatus::Wait;
  }
  if (ShouldCancelDeepLinkForGameInProgress()) return LinkStatus::Cancel;
  const auto souvenirs = Available<ZORTravelSouvenirEventsManager>();
  return souvenirs && souvenirs->IsTransitionPlaying() ? LinkStatus::Wait : LinkStatus::Handle;
}

bool ZAVUIManager::ShouldCancelDeepLinkForGameInProgress() const {
  const auto logic = ZORGameLogic::instance();
  return logic->gameState() == ZORGameLogic::State::Dealing || logic->IsSpecialGameDealt();
}

LinkStatus ZAVUIManager::AttemptHandleLink(PendingLink& pendingLink, HandlingContext) {
  const LinkStatus status = CanDeepLinkToView();
  if (status != LinkStatus::Handle) return status;
  const View topmost = GetTopmostUI();
  if (topmost && !topmost.As<ZORPlayMenuController>()) return LinkStatus::Wait;
  if (pendingLink.handledKey() != WELCOME_BACK_POPUP_LINK_KEY) return LinkStatus::Cancel;
  ShowWelcomeBackPopup();
  return LinkStatus::Handle;
}

void ZAVUIManager::ShowWelcomeBackPopup() {
  using enum LocKey::ZOR;
  using Color = ZORMessageBoxButtonColor;
  constexpr const char* IMAGE = "Message Box Images/img_messagebox_new_features";
  static const ZORPrompt kDealInProgress{.title = WELCOME_BACK_PROMPT_HEADER,
                                         .text = WELCOME_BACK_PROMPT_BODY_DEAL_IN_PROGRESS,
                                         .image = IMAGE,
                                         .button1 = {CONTINUE, Color::Grey, "Continue"},
                                         .button2 = {NEW_DEAL, Color::Blue, "NewDeal"},
                                         .popupName = "WelcomeBack_Continue"};
  static const ZORPrompt kNoDeal{.title = WELCOME_BACK_PROMPT_HEADER,
                                 .text = WELCOME_BACK_PROMPT_BODY_NO_DEAL,
                                 .image = IMAGE,
                                 .button1 = {CLOSE, Color::Grey, "Close"},
                                 .button2 = {NEW_DEAL, Color::Blue, "NewDeal"},
                                 .popupName = "WelcomeBack_NewDeal"};
  const auto logic = ZORGameLogic::instance();
  const ZORPrompt& prompt = logic && logic->IsGameInProgress() ? kDealInProgress : kNoDeal;
  ShowPrompt(prompt, nullptr, {this, &ZAVUIManager::DealFromWelcomeBackPopup})
      ->SetMainText(ZORLocalization::JoinSentences(prompt.text.Get(), GetPriceOfAnotherDeal()));
}

void ZAVUIManager::DealFromWelcomeBackPopup() {
  DismissPlayMenu();
  const auto logic = ZORGameLogic::instance();
  logic->SetLastKnownEntryPoint("WelcomeBackDeepLink");
  logic->SetDontShowNextInterstitial();
  DealWelcomeBackPopupGame();
}

void ZAVUIManager::DealWelcomeBackPopupGame() {
  ZORGameLogic::instance()->DealNewRandomGame();
}

// --- Ways out ---

void ZAVUIManager::ShowQuitPopup() {
  static const ZORPrompt kPrompt{.title = LocKey::ZOR::QUIT,
                                 .text = LocKey::ZOR::QUIT_POPUP_BODY,
                                 .image = "Message Box Images/Img_Popup_Icon_MessageBox_Cry_",
                                 .button1 = {LocKey::ZOR::QUIT},
                                 .button2 = {LocKey::ZOR::CANCEL, ZORMessageBoxButtonColor::Grey}};
  ShowPrompt(kPrompt, {this, [] { ZORUtil::AndroidMoveTaskToBack(); }});
}

void ZAVUIManager::DismissViewWithGenieEffect(const View& argView, const engine::Ref<engine::RectTransform>& argTarget,
                                              ZORGenieOptions options) {
  const auto prefab = prefabDefs().uiGenieEffectPrefab.LoadFromResources<ZAVUIGenieEffect>();
  if (!prefab) {
    ZORLogger::LogError("DismissViewWithGenieEffect: Genie prefab not configured. Falling back to standard dismiss.");
    DismissView(argView, {.onComplete = options.onCompleted, .playDefaultSound = !options.audio});
    if (options.audio) options.audio->Play();
    return;
  }
  const engine::Ref<ZAVUIGenieEffect> genie = engine::Instantiate(prefab, uiRoot);
  const auto canvas = genie->SetupEffect(*argView->GetPresentationTarget().As<engine::RectTransform>(), true);
  if (canvas && canvas != uiRoot) genie->transform()->SetParent(canvas, engine::Keep::LocalValues);
  DelegateExtensions::InvokeNullCheck(options.beforeDismissal);
  DismissView(argView, {.addTweenIfMissing = false, .playDefaultSound = false});
  if (options.audio) {
    options.audio->Play();
  } else {
    ZORCoreAudioHooks::instance()->windowOutSound_Genie.Play();
  }
  genie->transform()->SetAsLastSibling();
  const engine::Ref<engine::SceneObject> object = genie->object();
  activeGenieEffectTweeners.push_back(genie->PlayEffectAnimation(
      argTarget, {this, [this, object, onCompleted = options.onCompleted] { OnGenieGone(object, onCompleted); }}));
}

void ZAVUIManager::OnGenieGone(engine::Ref<engine::SceneObject> genie, const engine::Callback<>& onCompleted) {
  if (genie) genie->Destroy();
  std::erase_if(activeGenieEffectTweeners, [](const auto& tweener) { return !tweener->tweenRunning(); });
  onCompleted();
}

}  // namespace ZOR
