#include "appearance/profile/ZORAvatarSelectorController.h"

#include <algorithm>
#include <optional>

#include "app/ZORGameManagerBase.h"
#include "cards/ZORAvatarDefinition.h"
#include "engine/core/PerGame.h"
#include "engine/ui/Label.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {
namespace {

engine::PerGame<std::optional<int32_t>> lastChosen;  // index of the avatar that was chosen last in this run

int32_t& SnappedIndex() {
  if (!*lastChosen) {
    *lastChosen = std::max(ZORGameManagerBase::instance()->GetAvatarOffsetIndex(), 0);
  }
  return **lastChosen;
}

}  // namespace

ENGINE_COMPONENT(ZORAvatarSelectorController)
ENGINE_COMPONENT(ZORAvatarSelectorElements)

void ZORAvatarSelectorController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  footer = ZORLocalization::Get(LocKey::ZOR::CHOOSE_A_PROFILE_IMAGE_DESC);
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&ZORAvatarSelectorElements::backButton, {this, [this] {
                                                        lastChosen->reset();
                                                        Leave();
                                                      }});
  WireButton(&ZORAvatarSelectorElements::doneButton,
             {this, [this] {
                if (avatars.empty()) return;
                onDoneButtonPressed(avatars[static_cast<size_t>(SnappedIndex())]->UniqueId());
              }});
  ForEachLayout([](ZORAvatarSelectorElements& layout) {
    layout.carousel->onLastKnownIndexChanged = engine::Callback<int32_t>([](int32_t index) { SnappedIndex() = index; });
  });
}

void ZORAvatarSelectorController::ShowState(ZORAvatarSelectorElements& layout) {
  layout.footerText->text(footer);
  if (avatars.empty()) return;
  if (SnappedIndex() >= static_cast<int32_t>(avatars.size())) SnappedIndex() = 0;
  layout.carousel->Load(avatars, SnappedIndex());
}

void ZORAvatarSelectorElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("carousel", carousel);
  fields.Needs("footerText", footerText);
  fields.Needs("backButton", backButton);
  fields.Needs("doneButton", doneButton);
}

}  // namespace ZOR
