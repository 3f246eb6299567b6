#pragma once

#include <memory>
#include <vector>

#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class GridLayout;
class Label;
class ScrollView;
}  // namespace engine

namespace ZOR {

class ZAVTMPButton;
class ZORCustomizeItem;
class ZORResourceDefinition;

class ZORPuzzleGalleryElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<engine::ScrollView> scrollRect;
  engine::Ref<engine::GridLayout> optionsLayout;
  engine::Ref<ZORCustomizeItem> optionTemplate;
  engine::Ref<engine::Label> inProgressText;
  engine::Ref<ZAVTMPButton> cancelButton;

  std::vector<engine::Ref<ZORCustomizeItem>> items;  // in the order in which they show

  void Fields(engine::FieldVisitor& fields) override;
};

// The gallery of puzzles: first the one that the player is building, then the finished ones and the next one, which is
// locked. Each puzzle is identified by the background that it brings.
class ZORPuzzleGalleryController final : public ZORMultiLayoutScreen<ZORPuzzleGalleryElements> {
 public:
  using Puzzle = std::shared_ptr<ZORResourceDefinition>;

  engine::Callback<> onCancelCB;

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void ViewWillBeShown() override { StateChanged(); }
  void ViewWasDismissed() override;

 protected:
  void ShowState(ZORPuzzleGalleryElements& layout) override;
  void Leave() override { onCancelCB(); }

 private:
  // Also stores in each puzzle how much of it is built, for the items to show.
  std::vector<Puzzle> GetPuzzles() const;
  void HandleItemSelected(const engine::Ref<ZORCustomizeItem>& item);
  Puzzle HandleItemChanged(const Puzzle& current, bool isPageForward) const;
};

}  // namespace ZOR
