#include "winning/ZORAnimationCollectionPackView.h"

#include "engine/render/Material.h"
#include "engine/render/Texture.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "gamelogic/ZORGameLogic.h"
#include "tween/ZOREngineAnimationTweener.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "winning/ZORWinningAnimations.h"

namespace ZOR {
namespace {

const ZORWinningAnimations& Collection() {
  return *ZORGameLogic::instance()->winningAnimations;
}

}  // namespace

ENGINE_COMPONENT(ZORAnimationCollectionPackItemView)
ENGINE_COMPONENT(ZORAnimationCollectionPackView)

// --- An animation ---

void ZORAnimationCollectionPackItemView::SetItemData(Definition definition) {
  if (definition) _dataObject = definition;
}

void ZORAnimationCollectionPackItemView::SetCollectionState(CollectionState state) {
  lockedButton->object()->SetActive(state == CollectionState::Locked);
  uncollectedButton->object()->SetActive(state == CollectionState::Uncollected);
  collectedButton->object()->SetActive(state == CollectionState::Collected);
  if (state != CollectionState::Collected) return;
  const std::shared_ptr<engine::Texture> icon = _dataObject->winningAnimationIcon();
  collectedItemImage->texture(icon);
  collectedItemImage->enabled(icon != nullptr);
  if (collectedItemEffectImage) collectedItemEffectImage->texture(icon);
}

void ZORAnimationCollectionPackItemView::SetCollectedButtonPressedCallback(const engine::Callback<Definition>& action) {
  collectedButton->onClick.Subscribe({this, [this, action] { action(_dataObject); }});
}

void ZORAnimationCollectionPackItemView::SetCollectedButtonInteractable(bool isInteractable) {
  collectedButton->interactable(isInteractable);
}

void ZORAnimationCollectionPackItemView::PlayUnlockedAnimation() {
  if (!animationUnlockedAnimation) return;
  SetMaterials(overlayImageMaterial);
  ZOREngineAnimationTweener::GetPooledTween(animationUnlockedAnimation, nullptr,
                                            {.onComplete = {this, [this] { SetMaterials(defaultImageMaterial); }}})
      ->Start();
}

void ZORAnimationCollectionPackItemView::SetMaterials(const std::shared_ptr<engine::Material>& material) {
  if (collectedItemImage) collectedItemImage->material(material);
  if (collectedItemEffectImage) collectedItemEffectImage->material(material);
}

void ZORAnimationCollectionPackItemView::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("lockedButton", lockedButton);
  fields.Needs("uncollectedButton", uncollectedButton);
  fields.Needs("collectedButton", collectedButton);
  fields.Needs("collectedItemImage", collectedItemImage);
  fields("collectedItemEffectImage", collectedItemEffectImage);
  fields("animationUnlockedAnimation", animationUnlockedAnimation);
  fields("defaultImageMaterial", defaultImageMaterial);
  fields("overlayImageMaterial", overlayImageMaterial);
}

// --- A pack ---

void ZORAnimationCollectionPackView::SetCollectionPack(const ZORWinningAnimationPack& pack, bool packUnlocked) {
  using enum ZORAnimationCollectionPackItemViewCollectionState;
  const int32_t place = Collection().GetPackIndexForPackName(pack.packName);
  SetPackHeaderLabel(ZORLocalization::Get(LocKey::ZOR::WINNING_ANIMATION_COLLECTION_PACK_NAME, place + 1));
  if (packSubheaderLabel) {
    packSubheaderLabel->object()->SetActive(!packUnlocked);
    packSubheaderLabel->text(ZORLocalization::Get(LocKey::ZOR::WINNING_ANIMATION_COLLECTION_PACK_LOCKED_SUBHEADER));
  }
  for (const auto& item : packItemViews) item->object()->SetActive(false);
  for (size_t i = 0; i < pack.winningAnimations.size(); ++i) {
    const Definition& definition = pack.winningAnimations[i];
    if (i == packItemViews.size()) packItemViews.push_back(engine::Instantiate(itemTemplate, itemCollectionContainer));
    const bool isCollected = definition && Collection().HasWinningAnimationBeenCollected(definition->animationName());
    packItemViews[i]->SetItemData(definition);
    packItemViews[i]->object()->SetActive(true);
    packItemViews[i]->SetCollectionState(!packUnlocked ? Locked : isCollected ? Collected : Uncollected);
  }
}

void ZORAnimationCollectionPackView::SetPackHeaderLabel(const std::string& text) {
  packHeaderLabel->text(text);
}

void ZORAnimationCollectionPackView::SetPackItemViewsCollectedButtonPressedCallback(
    const engine::Callback<Definition>& action) {
  for (const auto& item : packItemViews) {
    item->SetCollectedButtonPressedCallback(action);
    item->SetCollectedButtonInteractable(true);
  }
}

void ZORAnimationCollectionPackView::PlayUnlockedAnimationAnimation(const std::string& animationName) {
  for (const auto& item : packItemViews) {
    if (item->dataObject() && item->dataObject()->animationName() == animationName) item->PlayUnlockedAnimation();
  }
}

void ZORAnimationCollectionPackView::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("packHeaderLabel", packHeaderLabel);
  fields("packSubheaderLabel", packSubheaderLabel);
  fields.Needs("itemCollectionContainer", itemCollectionContainer);
  fields.Needs("itemTemplate", itemTemplate);
}

}  // namespace ZOR
