#include "engine/core/Object.h"

#include <mutex>
#include <vector>

namespace engine {

namespace {

// Each object has a slot that tells references whether the object still exists. Slots are never freed, since references
// can outlive their objects.
class LifeSlots {
 public:
  static LifeSlots& Shared() {
    static auto* slots = new LifeSlots;
    return *slots;
  }

  LifeSlot* Take(uint64_t& id) {
    if (_free.empty()) AddBlock();
    LifeSlot* slot = _free.back();
    _free.pop_back();
    id = ++_lastId;
    slot->inMemory = slot->living = id;
    return slot;
  }

  void GiveBack(LifeSlot* slot) {
    slot->inMemory = slot->living = 0;
    _free.push_back(slot);
  }

 private:
  void AddBlock() {
    constexpr size_t kBlock = 1024;
    auto* block = new LifeSlot[kBlock];
    _blocks.push_back(block);
    _free.reserve(_blocks.size() * kBlock);
    for (size_t i = kBlock; i-- > 0;) _free.push_back(block + i);
  }

  std::vector<LifeSlot*> _blocks;
  std::vector<LifeSlot*> _free;
  uint64_t _lastId = 0;
};

struct LeftoverList {
  std::mutex lock;
  std::vector<Object*> objects;
  std::vector<Object*> beingFreed;
};

LeftoverList& Waiting() {
  static auto* list = new LeftoverList;
  return *list;
}

}  // namespace

Object::Object() {
  _life = LifeSlots::Shared().Take(_id);
}

Object::~Object() {
  LifeSlots::Shared().GiveBack(_life);
}

void Leftovers::Take(Object* object) {
  if (!object) return;
  object->MarkGone();
  LeftoverList& list = Waiting();
  std::lock_guard guard(list.lock);
  list.objects.push_back(object);
}

void Leftovers::Free() {
  LeftoverList& list = Waiting();
  while (true) {
    {
      std::lock_guard guard(list.lock);
      if (list.objects.empty()) return;
      list.beingFreed.swap(list.objects);
    }
    for (Object* object : list.beingFreed) delete object;
    list.beingFreed.clear();
  }
}

}  // namespace engine
