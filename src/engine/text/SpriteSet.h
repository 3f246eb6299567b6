#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Callback.h"

namespace engine {

class FieldVisitor;
class Sprite;

// Small pictures that stand in text by name: <sprite name="Hearts" color=#FF0016>.
class SpriteSet : public Definition {
 public:
  struct Entry {
    std::string name;
    std::shared_ptr<Sprite> sprite;
    float scale = 1.0f;     // at 1 it is as high as the font's tallest letters
    float bearingY = 0.8f;  // how much of it stands above the base line
    float advance = 1.0f;   // the room that it takes, as a share of its width

    void Fields(FieldVisitor& fields);
  };

  std::vector<Entry> entries;

  const Entry* Find(std::string_view name) const;
  void Fields(FieldVisitor& fields) override;

  // fonts/Pictures: for labels that have none.
  static Ref<SpriteSet> standard();
  // The set of this name in the folder fonts/. If there is no such file, the `requests` are asked one after another
  // until one of them has it.
  static Ref<SpriteSet> Named(const std::string& name);
  using Request = Function<Ref<SpriteSet>(const std::string& name)>;
  static std::vector<Request>& requests();
};

}  // namespace engine
