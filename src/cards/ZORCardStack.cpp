#include "cards/ZORCardStack.h"

#include <algorithm>

#include "cards/ZORCard.h"
#include "cards/ZORCardStackBackground.h"
#include "engine/core/Format.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "foundation/ZORUtil.h"

namespace ZOR {

ENGINE_COMPONENT(ZORCardStack)

engine::Ref<ZORCard> ZORCardStack::operator[](int32_t argIndex) const {
  return argIndex >= 0 && argIndex < static_cast<int32_t>(_cards.size()) ? _cards[argIndex] : nullptr;
}

engine::Ref<ZORCard> ZORCardStack::GetCardFromTop(int32_t depth) const {
  return (*this)[static_cast<int32_t>(_cards.size()) - 1 - depth];
}

int32_t ZORCardStack::GetCardIndex(engine::Ref<ZORCard> card) const {
  const auto found = std::find(_cards.begin(), _cards.end(), card);
  return found == _cards.end() ? -1 : static_cast<int32_t>(found - _cards.begin());
}

std::string ZORCardStack::ToString() const {
  std::string text = engine::Format("[ZORCardStack: type={0}, stackIndex={1}, count={2}]", engine::NameOf(type),
                                    _stackIndex, _cards.size());
  for (size_t i = 0; i < _cards.size(); ++i) text += engine::Format("\n  {0}: {1}", i, _cards[i]->ToString());
  return text;
}

// --- The rules ---

bool ZORCardStack::CanAdd(engine::Ref<ZORCard> card) const {
  return GetCardIndex(card) < 0;
}

bool ZORCardStack::CanAdd(const Cards& cardGroup) const {
  return std::none_of(cardGroup.begin(), cardGroup.end(), [this](const auto& card) { return GetCardIndex(card) >= 0; });
}

bool ZORCardStack::CanRemove(engine::Ref<ZORCard> card) const {
  return GetCardIndex(card) >= 0;
}

bool ZORCardStack::CanRemove(const Cards& cardGroup) const {
  return std::all_of(cardGroup.begin(), cardGroup.end(), [this](const auto& card) { return GetCardIndex(card) >= 0; });
}

// --- Changes ---

bool ZORCardStack::AddAlways(engine::Ref<ZORCard> card, bool handleCardVisibility) {
  if (!card) return false;
  if (GetCardIndex(card) >= 0) {
    HandleCardAdded(card, false);
    return false;
  }
  _cards.push_back(card);
  card->myStack(this);
  HandleCardAdded(card, true);
  if (handleCardVisibility) SetMaxCardsVisible();
  return true;
}

bool ZORCardStack::RemoveAlways(engine::Ref<ZORCard> card, bool handleCardVisibility) {
  if (!card) return false;
  const bool wasHere = std::erase(_cards, card) > 0;
  if (card->myStack() == this) card->myStack(nullptr);
  HandleCardRemoved(card, wasHere);
  if (handleCardVisibility) SetMaxCardsVisible();
  return wasHere;
}

bool ZORCardStack::AddAlways(const Cards& cardGroup) {
  bool all = true;
  for (const engine::Ref<ZORCard>& card : cardGroup) all &= AddAlways(card);
  return all;
}

bool ZORCardStack::RemoveAlways(const Cards& cardGroup) {
  bool all = true;
  for (const engine::Ref<ZORCard>& card : cardGroup) all &= RemoveAlways(card);
  return all;
}

void ZORCardStack::RemoveAllCards() {
  while (!_cards.empty()) {
    const engine::Ref<ZORCard> top = _cards.back();
    if (top) {
      RemoveAlways(top);
    } else {
      _cards.pop_back();  // the card was destroyed while it lay on the stack
    }
  }
}

engine::Ref<ZORCard> ZORCardStack::TransferTopCardAlways(ZORCardStack& argFromStack, ZORCardStack& argToStack) {
  const engine::Ref<ZORCard> card = argFromStack.GetTopCard();
  if (!card) return nullptr;
  argFromStack.RemoveAlways(card);
  argToStack.AddAlways(card);
  return card;
}

void ZORCardStack::TransferAllCardsAlways(ZORCardStack& argStack, ZORCardStack& argStackRecipient) {
  for (size_t count = argStack._cards.size(); count > 0; --count) TransferTopCardAlways(argStack, argStackRecipient);
}

void ZORCardStack::HandleCardAdded(engine::Ref<ZORCard> cardAdded, bool didAddCard) {
  if (didAddCard) HandleCardAdded(cardAdded);
}

void ZORCardStack::HandleCardRemoved(engine::Ref<ZORCard> cardRemoved, bool) {
  HandleCardRemoved(cardRemoved);
}

// --- Where and what is seen ---

glm::vec3 ZORCardStack::GetPositionForCardIndex(int32_t) const {
  return transform()->localPosition();
}

engine::Rect ZORCardStack::GetHitRect() const {
  if (_cards.empty()) return ZORUtil::CreateRectWithSizeAndCenter(glm::vec2(0.0f), transform()->position());
  engine::Rect rect = _cards.front()->GetHitRect();
  for (const engine::Ref<ZORCard>& card : _cards) ZORUtil::ExpandRectToContainRect(rect, card->GetHitRect());
  return rect;
}

void ZORCardStack::SetMaxCardsVisible() {
  if (!ControlCardVisibility()) return;
  const auto count = static_cast<int32_t>(_cards.size());
  for (int32_t i = 0; i < count; ++i) _cards[i]->SetVisibility(count - i <= MaxCardShadowStackCount());
}

engine::Ref<ZORCardStackBackground> ZORCardStack::background() {
  if (!_background) {
    _background = engine::SceneObject::Create("Background", transform())->AddComponent<ZORCardStackBackground>();
  }
  return _background;
}

void ZORCardStack::SetBackground(std::shared_ptr<engine::Material> argMaterialToUse, glm::vec2 argBackgroundSize,
                                 const engine::Rect& argBackgroundUVRect) {
  background()->SetBackground(std::move(argMaterialToUse), argBackgroundSize, argBackgroundUVRect);
}

void ZORCardStack::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("type", type);
}

}  // namespace ZOR
