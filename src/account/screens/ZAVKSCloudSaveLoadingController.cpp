#include "account/screens/ZAVKSCloudSaveLoadingController.h"

#include <utility>

#include "engine/scene/Fields.h"
#include "engine/scene/FrameWait.h"
#include "engine/ui/Label.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {
namespace {

constexpr int32_t MOST_DOTS = 6;
constexpr float SECONDS_PER_DOT = 0.5f;

}  // namespace

ENGINE_COMPONENT(ZAVKSCloudSaveLoadingController)
ENGINE_COMPONENT(ZAVKSCloudSaveLoadingElements)

void ZAVKSCloudSaveLoadingElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("animatedText", animatedText);
}

void ZAVKSCloudSaveLoadingController::DoUpdate(ZORTimeVals argTimeVals) {
  ZORMultiLayoutScreen::DoUpdate(argTimeVals);
  timePassedSinceAnimationUpdate += argTimeVals.deltaGameTime();
  if (timePassedSinceAnimationUpdate <= SECONDS_PER_DOT) {
    return engine::FrameWait::AtMost(SECONDS_PER_DOT - timePassedSinceAnimationUpdate);
  }
  timePassedSinceAnimationUpdate = 0.0f;
  Set(dotCounter, dotCounter == MOST_DOTS ? 0 : dotCounter + 1);
}

void ZAVKSCloudSaveLoadingController::ShowState(ZAVKSCloudSaveLoadingElements& layout) {
  // Later dots are already part of the text, but transparent. Otherwise the text would move with each new dot.
  const auto dots = [](int32_t count) { return std::string(static_cast<size_t>(count), '.'); };
  layout.animatedText->text(ZORLocalization::Get(LocKey::ZOR::CLOUD_SAVE_NOW_LOADING_POPUP_DESCRIPTION) +
                            dots(dotCounter) + "<color=#00000000>" + dots(MOST_DOTS - dotCounter));
}

void ZAVKSCloudSaveLoadingController::ViewWasDismissed() {
  std::exchange(onViewDismissed, nullptr)();
  ZORMultiLayoutScreen::ViewWasDismissed();
}

}  // namespace ZOR
