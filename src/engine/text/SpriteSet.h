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

// Small pictures that a text shows by their names: <sprite name="Hearts" color=#FF0016>.
class SpriteSet : public Definition {
 public:
  struct Entry {
    std::string name;
    std::shared_ptr<Sprite> sprite;
    float scale = 1.0f;     // at 1 the picture is as high as the font's tallest letters
    float bearingY = 0.8f;  // which share of the picture stands above the base line
    float advance = 1.0f;   // room for the picture in the line, as a share of its width

    void Fields(FieldVisitor& fields);
  };

  std::vector<Entry> entries;

  const Entry* Find(std::string_view name) const;
  void Fields(FieldVisitor& fields) override;

  // The set fonts/Pictures, for labels without a set.
  static Ref<SpriteSet> standard();
  // Finds a set by its name in the folder fonts/. If there is no such file, the functions in `requests` are asked one
  // after another.
  static Ref<SpriteSet> Named(const std::string& name);
  using Request = Function<Ref<SpriteSet>(const std::string& name)>;
  static std::vector<Request>& requests();
};

}  // namespace engine
