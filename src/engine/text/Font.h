#pragma once

#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Ref.h"

namespace engine {

// A typeface by family name, as installed on the machine or shipped below assets/fonts.
class Font : public Definition {
 public:
  const std::string& family() const { return _family; }
  int weight() const { return _weight; }  // 400 is normal, 700 bold
  // Figures of one width, so that a running clock stands still.
  bool tabularFigures() const { return _tabularFigures; }
  float characterSpacing() const { return _characterSpacing; }  // in hundredths of the font size, besides the label's

  // fonts/Standard: for labels that have none.
  static Ref<Font> standard();

  // The fonts for letters that a label's own font lacks. The present language decides which. Labels are laid out anew
  // when they change.
  static const std::vector<Ref<Font>>& fallbacks();
  static void fallbacks(std::vector<Ref<Font>> fonts);
  static uint32_t fallbacksVersion();

  void Fields(FieldVisitor& fields) override;

 private:
  std::string _family = "Inter";
  int _weight = 400;
  bool _tabularFigures = false;
  float _characterSpacing = 0.0f;
};

}  // namespace engine
