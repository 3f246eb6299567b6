#include "appearance/photo/ZORCustomImageRepositionerController.h"

#include <algorithm>
#include <utility>

#include "app/ZORGameManagerBase.h"
#include "appearance/photo/ZORCustomImageView.h"
#include "engine/assets/Assets.h"
#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "engine/render/Material.h"
#include "engine/ui/CanvasGroup.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "ui/framework/localisation/GameLocKeys.h"
#include "ui/framework/localisation/LocalizeText.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {

ENGINE_COMPONENT(ZORCustomImageRepositionerController)
ENGINE_COMPONENT(ZORCustomImageRepositionerElements)

void ZORCustomImageRepositionerController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&ZORCustomImageRepositionerElements::cancelButton, {this, &ZORCustomImageRepositionerController::Leave});
  WireButton(&ZORCustomImageRepositionerElements::doneButton,
             {this, &ZORCustomImageRepositionerController::OnDoneButtonPressed});
  WireButton(&ZORCustomImageRepositionerElements::rotateButton, {this, [this] {
                                                                   DismissFTUEView();
                                                                   _framing.Turn();
                                                                   ShowPlacement(*currentlyDisplayedElement());
                                                                 }});
  ForEachLayout([this](ZORCustomImageRepositionerElements& layout) {
    if (engine::Device::facts().hasDesktop) layout.ftueText->SetOverrideId(LocKey::Game::PHOTO_HOW_TO_PLACE_BY_MOUSE);
    layout.customImage->onDown = {this, &ZORCustomImageRepositionerController::DismissFTUEView};
    layout.customImage->onPan = {this, [this](glm::vec2 amount) {
                                   _framing.Pan(amount);
                                   ShowPlacement(*currentlyDisplayedElement());
                                 }};
    layout.customImage->onScale = {this, [this](float amount) {
                                     _framing.Zoom(amount);
                                     ShowPlacement(*currentlyDisplayedElement());
                                   }};
  });
}

void ZORCustomImageRepositionerController::Configure(Task task) {
  _task = std::move(task);
  // A photo for the background is already shown here with the colours that it will have on the table.
  const char* material = _task.mode == RepositionerType::Background ? "materials/phototable" : "materials/photo";
  ForEachLayout([material](ZORCustomImageRepositionerElements& layout) {
    layout.customImage->material(engine::Assets::Load<engine::Material>(material)->Copy());
  });
  _framing = {_task.startingSize, _task.bestFit, _task.placement};
  StateChanged();
}

// The scale at which the photo's frame fits into the window. On a PC the window may have another shape than the frame,
// and the player can change its size.
float ZORCustomImageRepositionerController::ShownScale() const {
  const glm::vec2 room = ZAVUIManagerBase::GetCanvasSize() / _task.startingSize;
  return std::min(room.x, room.y);
}

void ZORCustomImageRepositionerController::ShowState(ZORCustomImageRepositionerElements& layout) {
  if (!_task.photo) return;
  layout.customImage->rectTransform()->sizeDelta(_task.startingSize * ShownScale() - ZAVUIManagerBase::GetCanvasSize());
  layout.customImage->texture(_task.photo);
  layout.customCardBackFrame->object()->SetActive(_task.mode == RepositionerType::CardBack);
  layout.ftueView->object()->SetActive(_task.showFTUEView);
  layout.ftueView->alpha(1.0f);
  ShowPlacement(layout);
}

void ZORCustomImageRepositionerController::ShowPlacement(ZORCustomImageRepositionerElements& layout) {
  ZORImagePickerHandler::UpdateCropperMaterialProperties(*layout.customImage->material(), _framing.placement());
}

void ZORCustomImageRepositionerController::DismissFTUEView() {
  if (!std::exchange(_task.showFTUEView, false)) return;
  constexpr float kSeconds = 0.25f;
  const auto hint = currentlyDisplayedElement()->ftueView;
  ZORCanvasGroupAlphaTweener::GetPooledTween(
      1.0f, 0.0f, hint, {.duration = kSeconds, .onComplete = {hint, [hint] { hint->object()->SetActive(false); }}})
      ->Start();
}

void ZORCustomImageRepositionerController::OnDoneButtonPressed() {
  const auto onDone = std::exchange(_task.onDone, nullptr);
  _task.onCancel = nullptr;
  onDone(_task.mode == RepositionerType::CardBack
             ? _framing.InFrame(currentlyDisplayedElement()->customCardBackFrame->rect().size() / ShownScale())
             : _framing.placement());
}

void ZORCustomImageRepositionerController::Leave() {
  const auto onCancel = std::exchange(_task.onCancel, nullptr);
  _task.onDone = nullptr;
  onCancel();
}

void ZORCustomImageRepositionerController::ViewWasShown() {
  prevMultiTouch = engine::Input::multiTouchEnabled();
  engine::Input::multiTouchEnabled(true);
  CustomImageFrameRateBlocker = {this, [] { return true; }};
  ZORGameManagerBase::instance()->AddFrameRateLimiterBlocker(CustomImageFrameRateBlocker);
}

void ZORCustomImageRepositionerController::ViewWasDismissed() {
  engine::Input::multiTouchEnabled(prevMultiTouch);
  const auto app = ZORGameManagerBase::instance();
  app->RemoveFrameRateLimiterBlocker(CustomImageFrameRateBlocker);
  app->RestoreScreenToSupportedOrientation(true);
  ZORMultiLayoutScreen::ViewWasDismissed();
}

void ZORCustomImageRepositionerElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("customImage", customImage);
  fields.Needs("customCardBackFrame", customCardBackFrame);
  fields.Needs("ftueView", ftueView);
  fields.Needs("ftueText", ftueText);
  fields("cancelButton", cancelButton);
  fields("doneButton", doneButton);
  fields("rotateButton", rotateButton);
}

}  // namespace ZOR
