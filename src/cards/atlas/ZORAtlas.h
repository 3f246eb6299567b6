#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Dictionary.h"
#include "engine/core/Geometry.h"

namespace engine {
class Texture;
}

namespace ZOR {

// Many pictures in one texture, each found by its name. It can be kept on disk: the picture as PNG, and beside it a
// table with the extension "dat". Whoever keeps it says by a validation text what it holds.
class ZORAtlas {
 public:
  virtual ~ZORAtlas();

  std::shared_ptr<engine::Texture> atlasTexture;
  // Places in the texture, in fractions of it.
  engine::Dictionary<std::string, engine::Rect> atlasDictionary;

  bool ContainsSprite(const std::string& argSpriteName) const { return atlasDictionary.Contains(argSpriteName); }
  // None, and a logged error, when there is no such picture.
  const engine::Rect* Find(const std::string& argSpriteName) const;

  // Puts pictures together. Each is found by its name, of several with one name the last.
  void RegenerateAtlas(const std::vector<std::shared_ptr<engine::Texture>>& atlasImages, std::string argValidationCode);

  const std::string& GetValidationString() const { return validationString; }
  bool Validate(std::string_view argValidationCode) const { return validationString == argValidationCode; }

  // The work that keeps it as it is now. It may run on any thread.
  std::function<bool()> PrepareSaving(const std::string& argFileName) const;
  // The path is that of either file. False when it could not be written: what was there before is then left or gone,
  // never half of each.
  bool SaveToFile(const std::string& argFileName) const;
  // False, and nothing changes, when the files are missing, broken or were kept for something else.
  bool LoadFromFile(const std::string& argFileName, std::string_view argValidationCode);
  static bool DoesFileExist(const std::string& argFilename, std::string_view argValidationCode);
  static bool DeleteAtlasFilesForPath(const std::string& argFileName);

  virtual void Dispose();

 private:
  std::string validationString;
};

}  // namespace ZOR
