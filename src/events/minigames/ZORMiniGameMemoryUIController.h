#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <memory>

#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class Button;
class Image;
class Label;
class RectTransform;
class Sprite;
}  // namespace engine

namespace ZOR {

class ZORMiniGameMemoryUIElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<engine::Button> closeButton;
  engine::Ref<engine::RectTransform> bodyContainerTransform;  // the room for the cards
  // The cell without a card, which shows the points. The cell is as large as a card, and its content is scaled to fit.
  engine::Ref<engine::RectTransform> pointsCell;
  engine::Ref<engine::RectTransform> pointsContent;
  engine::Ref<engine::Image> memoryPointBrainImage;
  engine::Ref<engine::Label> memoryPointBrainText;

  void Fields(engine::FieldVisitor& fields) override;
};

// The screen around the cards of the memory game. The cards are drawn over it, and slide in and out together with it.
class ZORMiniGameMemoryUIController final : public ZORMultiLayoutScreen<ZORMiniGameMemoryUIElements> {
 public:
  engine::Callback<> onCloseButton;  // also called for the back key
  engine::Callback<> onCloseButtonLongPress;
  engine::Callback<> onMoved;      // the room for the cards has moved or changed its size
  engine::Callback<> onDismissed;  // called no matter what has closed the screen

  void SetMemoryPointBrainImageSprite(std::shared_ptr<engine::Sprite> sprite) { Set(pointSprite, std::move(sprite)); }
  void SetMiniGamePendingPoints(int32_t points) { Set(pendingPoints, points); }

  bool isLeaving() const { return _isLeaving; }
  engine::Rect GetBodyRect() const;  // the room for the cards, in world units
  glm::vec2 GetOffset() const;       // how far the screen has slid away, in world units
  void SetPointsCellSize(glm::vec2 size);
  // Null if points have no picture.
  engine::Ref<engine::Image> GetMemoryPointBrainImage() const;

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void HandleScreenSizeChanged(const ZORLayout& currentLayout) override;
  bool HidesHUD() const override { return true; }
  void ViewWillBeShown() override;
  void ViewWillBeDismissed() override { _isLeaving = true; }
  void ViewWasDismissed() override;
  void DoUpdate(ZORTimeVals argTimeVals) override;

 protected:
  void ShowState(ZORMiniGameMemoryUIElements& layout) override;
  void Leave() override { onCloseButton(); }

 private:
  void SettleLayout();

  std::shared_ptr<engine::Sprite> pointSprite;
  int32_t pendingPoints = 0;
  bool _isLeaving = false;
  glm::vec2 restingPlace{0.0f};
  glm::vec2 lastOffset{0.0f};
};

}  // namespace ZOR
