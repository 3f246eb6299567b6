#pragma once

#include <string>

#include "cards/playfield/ZORLayoutsReader.h"
#include "cards/playfield/ZORPlayfield.h"

namespace ZOR {

// A table whose stacks depend on the layout of the deal. What a layout looks like is for the game.
class ZORLayoutPlayfield : public ZORPlayfield {
 public:
  // -1 before the first one.
  int32_t currLayoutId() const { return _currLayoutId; }
  // Makes its stacks and places them. Nothing happens when it is the current one.
  void ChangeLayout(int32_t layoutId);
  // Places the stacks anew.
  void LayoutCardStacks();

  virtual void LoadLayouts(const std::string& argLayoutFileName) { layoutReader->LoadLayouts(argLayoutFileName); }

  void DoFirstUpdate() override;

 protected:
  void CreateStacksBasedOnLayout(int32_t layoutId);
  // Makes them anew. Null when no layouts were loaded.
  virtual void CreateStacksBasedOnLayout(const ZORLayoutsReader::Layout* argLayout) = 0;

  virtual std::unique_ptr<ZORLayoutsReader> CreateLayoutsReader() const { return std::make_unique<ZORLayoutsReader>(); }

  std::unique_ptr<ZORLayoutsReader> layoutReader;  // from the first update on

 private:
  int32_t _currLayoutId = -1;
};

}  // namespace ZOR
