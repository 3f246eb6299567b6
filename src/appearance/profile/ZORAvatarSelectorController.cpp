#include "appearance/profile/ZORAvatarSelectorController.h"

#include "app/ZORGameManagerBase.h"
#include "cards/ZORAvatarDefinition.h"
#include "engine/core/PerGame.h"
#include "engine/ui/Label.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {
namespace {

using Elements = ZORAvatarSelectorElements;

engine::PerGame<int32_t> snappedIndex;

int32_t FirstIndex() {
  const auto app = ZORGameManagerBase::instance();
  return app ? app->GetAvatarOffsetIndex() : 0;
}

}  // namespace

ENGINE_COMPONENT(ZORAvatarSelectorController)
ENGINE_COMPONENT(ZORAvatarSelectorElements)

void ZORAvatarSelectorController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  footer = ZORLocalization::Get(LocKey::ZOR::CHOOSE_A_PROFILE_IMAGE_DESC);
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&Elements::backButton, {this, [this] {
                                       *snappedIndex = FirstIndex();
                                       Leave();
                                     }});
  WireButton(&Elements::doneButton, {this, [this] {
                                       if (avatars.empty()) return;
                                       onDoneButtonPressed(avatars[static_cast<size_t>(*snappedIndex)]->UniqueId());
                                     }});
  ForEachLayout([](Elements& layout) {
    layout.carousel->onLastKnownIndexChanged = engine::Callback<int32_t>([](int32_t index) { *snappedIndex = index; });
  });
}

void ZORAvatarSelectorController::ShowState(Elements& layout) {
  layout.footerText->text(footer);
  if (avatars.empty()) return;
  if (*snappedIndex >= static_cast<int32_t>(avatars.size())) *snappedIndex = 0;
  layout.carousel->Load(avatars, *snappedIndex);
}

void Elements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("carousel", carousel);
  fields.Needs("footerText", footerText);
  fields.Needs("backButton", backButton);
  fields.Needs("doneButton", doneButton);
}

}  // namespace ZOR
