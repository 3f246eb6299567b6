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
    float scale = 1.0f;     // of a picture as high as the capitals
    float bearingY = 1.0f;  // its top above the line, as a share of its height
    float advance = 1.0f;   // the room it takes, as a share of its width

    void Fields(FieldVisitor& fields);
  };

  std::vector<Entry> entries;

  const Entry* Find(std::string_view name) const;
  void Fields(FieldVisitor& fields) override;

  // Those of labels that name none.
  static Ref<SpriteSet> standard();
  static void standard(Ref<SpriteSet> set);
  // Asked for sets that no file has, by name, until one answers: <sprite="name" index=0>.
  using Request = Function<Ref<SpriteSet>(const std::string& name)>;
  static std::vector<Request>& requests();
};

}  // namespace engine
