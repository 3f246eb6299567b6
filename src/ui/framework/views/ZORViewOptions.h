#pragma once

#include <memory>

#include "engine/core/Callback.h"

namespace ZOR {

class ZORTweenerBase;

// Options for opening a view:
//
//   ui->ShowView(menu, {.onComplete = {this, &Game::OnMenuShown}, .playDefaultSound = false});
struct ZORShowViewOptions {
  std::shared_ptr<ZORTweenerBase> tweener;  // replaces the view's own opening animation
  engine::Callback<> onComplete;            // runs after ViewWasShown
  bool addTweenIfMissing = true;
  bool playDefaultSound = true;  // without an animation, there is no sound
  bool forceInstantDim = false;
};

struct ZORDismissViewOptions {
  std::shared_ptr<ZORTweenerBase> tweener;  // replaces the view's own closing animation
  engine::Callback<> onComplete;            // runs when the view has left the stack
  bool addTweenIfMissing = true;
  bool ignoreViewState = true;  // false: close the view only if it is the topmost one
  bool playDefaultSound = true;
};

}  // namespace ZOR
