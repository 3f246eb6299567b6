#pragma once

#include <memory>

#include "engine/core/Callback.h"

namespace ZOR {

class ZORTweenerBase;

// How a view is pushed:
//
//   ui->ShowView(menu, {.onComplete = {this, &Game::OnMenuShown}, .playDefaultSound = false});
struct ZORShowViewOptions {
  std::shared_ptr<ZORTweenerBase> tweener;  // instead of the view's own way in
  engine::Callback<> onComplete;            // after ViewWasShown
  bool addTweenIfMissing = true;
  bool playDefaultSound = true;  // heard only together with a tween
  bool forceInstantDim = false;
};

struct ZORDismissViewOptions {
  std::shared_ptr<ZORTweenerBase> tweener;  // instead of the view's own way out
  engine::Callback<> onComplete;            // when it is off the stack
  bool addTweenIfMissing = true;
  bool ignoreViewState = true;  // false: only the topmost view may go
  bool playDefaultSound = true;
};

}  // namespace ZOR
