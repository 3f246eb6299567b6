#pragma once

#include <string>

#include "cards/playfield/ZORLayoutsReader.h"
#include "cards/playfield/ZORPlayfield.h"

namespace ZOR {

// A table whose stacks depend on the layout of the deal. A derived class makes the stacks of its game.
class ZORLayoutPlayfield : public ZORPlayfield {
 public:
  // -1 before the first ChangeLayout.
  int32_t currLayoutId() const { return _currLayoutId; }
  // Makes and places the stacks of the layout. Does nothing when this is the current layout.
  void ChangeLayout(int32_t layoutId);
  void LayoutCardStacks();

  virtual void LoadLayouts(const std::string& argLayoutFileName) { layoutReader->LoadLayouts(argLayoutFileName); }

  void DoFirstUpdate() override;

 protected:
  void CreateStacksBasedOnLayout(int32_t layoutId);
  // Makes the stacks of the layout. argLayout is null when no layouts were loaded.
  virtual void CreateStacksBasedOnLayout(const ZORLayoutsReader::Layout* argLayout) = 0;

  virtual std::unique_ptr<ZORLayoutsReader> CreateLayoutsReader() const { return std::make_unique<ZORLayoutsReader>(); }

  std::unique_ptr<ZORLayoutsReader> layoutReader;  // null before DoFirstUpdate

 private:
  int32_t _currLayoutId = -1;
};

}  // namespace ZOR
