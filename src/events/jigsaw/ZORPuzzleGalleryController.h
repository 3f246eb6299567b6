#pragma once

#include <memory>

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"
#include "ui/framework/views/ZORMultiLayoutUI.h"

namespace ZOR {

class ZORResourceDefinition;

// The pictures of all puzzles in the collection.
class ZORPuzzleGalleryController : public engine::Component,
                                   public virtual ZAVIMultiLayoutUI,
                                   public virtual ZAVIPresentableUIView {
 public:
  engine::Callback<> onCancelCB;
};

// One of them at large, to look at or to play on.
class ZORPuzzleDetailController : public engine::Component,
                                  public virtual ZAVIMultiLayoutUI,
                                  public virtual ZAVIPresentableUIView {
 public:
  engine::Callback<> onCancelCB;
  engine::Callback<> onPreviewSetCB;
  engine::Callback<std::shared_ptr<ZORResourceDefinition>, bool> onChangePageCB;  // from the one that shows, onwards?

  virtual void ConfigureWithResourceDefinition(std::shared_ptr<ZORResourceDefinition> argResourceDefinition) = 0;
};

}  // namespace ZOR
