#include "engine/core/PerGame.h"

namespace engine {

namespace {

PerGameBase*& First() {
  static PerGameBase* first = nullptr;
  return first;
}

}  // namespace

PerGameBase::PerGameBase() : _next(First()) {
  First() = this;
}

PerGameBase::~PerGameBase() {
  for (PerGameBase** link = &First(); *link; link = &(*link)->_next) {
    if (*link != this) continue;
    *link = _next;
    return;
  }
}

void PerGameBase::ResetAll() {
  for (PerGameBase* state = First(); state; state = state->_next) state->Reset();
}

}  // namespace engine
