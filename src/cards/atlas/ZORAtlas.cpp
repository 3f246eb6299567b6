#include "cards/atlas/ZORAtlas.h"

#include <filesystem>

#include "cards/atlas/ZORTexturePacker.h"
#include "engine/core/Log.h"
#include "engine/render/Png.h"
#include "engine/render/Texture.h"
#include "engine/storage/Files.h"
#include "foundation/ZORByteReader.h"
#include "foundation/ZORLogger.h"

namespace ZOR {

namespace {

namespace fs = std::filesystem;

constexpr int32_t ATLAS_BIN_VERSION = 1;

std::string TablePath(const std::string& path) {
  return fs::path(path).replace_extension("dat");
}

std::string PicturePath(const std::string& path) {
  return fs::path(path).replace_extension("png");
}

template <class T>
void Append(std::string& bytes, T value) {
  bytes.append(reinterpret_cast<const char*>(&value), sizeof(T));
}

// Appends a text in the form that ZORByteReader reads: its length in groups of 7 bits, then its characters.
void Append(std::string& bytes, std::string_view text) {
  size_t length = text.size();
  for (; length >= 0x80; length >>= 7) bytes += static_cast<char>(length | 0x80);
  bytes += static_cast<char>(length);
  bytes += text;
}

struct Table {
  std::string validationString;
  engine::Dictionary<std::string, engine::Rect> sprites;
};

// Returns false when the file is missing or damaged, or was saved with another validation code.
bool ReadTable(const std::string& path, std::string_view validationCode, Table& table) {
  std::string bytes;
  if (!engine::ReadFile(TablePath(path), bytes)) return false;
  ZORByteReader reader(bytes);
  if (reader.ReadInt32Safe() != ATLAS_BIN_VERSION) return false;
  table.validationString = reader.ReadStringSafe();
  if (table.validationString != validationCode) return false;
  const int32_t count = reader.ReadInt32Safe();
  for (int32_t i = 0; i < count; ++i) {
    std::string name = reader.ReadStringSafe();
    const float x = reader.ReadSingleSafe(), y = reader.ReadSingleSafe();
    const float width = reader.ReadSingleSafe(), height = reader.ReadSingleSafe();
    if (!reader.isComplete() || !table.sprites.Add(std::move(name), {x, y, width, height})) return false;
  }
  return reader.isComplete();
}

}  // namespace

ZORAtlas::~ZORAtlas() = default;

const engine::Rect* ZORAtlas::Find(const std::string& argSpriteName) const {
  const engine::Rect* place = atlasDictionary.Find(argSpriteName);
  if (!place) {
    engine::LogError("Unable to load sprite name from atlas: " + argSpriteName +
                     " Count: " + std::to_string(atlasDictionary.size()));
  }
  return place;
}

void ZORAtlas::RegenerateAtlas(const std::vector<std::shared_ptr<engine::Texture>>& atlasImages,
                               std::string argValidationCode) {
  Dispose();
  atlasTexture = engine::Texture::Create(1, 1);
  atlasTexture->name("ZORAtlas");
  const ZORTexturePackerResults packed = ZORTexturePacker::PackTextures(*atlasTexture, atlasImages, false);
  for (size_t i = 0; i < packed.packedRects.size(); ++i) {
    atlasDictionary[fs::path(atlasImages[i]->name()).stem().string()] = packed.packedRects[i];
  }
  validationString = std::move(argValidationCode);
}

std::function<bool()> ZORAtlas::PrepareSaving(const std::string& argFileName) const {
  std::string table;
  Append(table, ATLAS_BIN_VERSION);
  Append(table, std::string_view(validationString));
  Append(table, static_cast<int32_t>(atlasDictionary.size()));
  for (const auto& [name, place] : atlasDictionary) {
    Append(table, std::string_view(name));
    for (const float number : {place.x, place.y, place.width, place.height}) Append(table, number);
  }
  return [argFileName, table = std::move(table), encode = engine::PreparePng(*atlasTexture)] {
    try {
      // The old table goes first and the new one comes last, so an interrupted save never leaves a table beside the
      // wrong picture.
      fs::remove(TablePath(argFileName));
      engine::ReplaceFile(PicturePath(argFileName), encode());
      engine::ReplaceFile(TablePath(argFileName), table);
      return true;
    } catch (const std::exception&) {
      return false;
    }
  };
}

bool ZORAtlas::SaveToFile(const std::string& argFileName) const {
  if (PrepareSaving(argFileName)()) return true;
  ZORLogger::LogError("ZORAtlas: Unable to save " + argFileName);
  return false;
}

bool ZORAtlas::LoadFromFile(const std::string& argFileName, std::string_view argValidationCode) {
  Table table;
  if (!ReadTable(argFileName, argValidationCode, table) || !fs::exists(PicturePath(argFileName))) return false;
  const auto texture = engine::Texture::FromFile(PicturePath(argFileName));
  if (!texture) return false;
  Dispose();
  texture->name("ZORAtlas");
  atlasTexture = texture;
  atlasDictionary = std::move(table.sprites);
  validationString = std::move(table.validationString);
  return true;
}

bool ZORAtlas::DoesFileExist(const std::string& argFilename, std::string_view argValidationCode) {
  Table table;
  return ReadTable(argFilename, argValidationCode, table) && fs::exists(PicturePath(argFilename));
}

bool ZORAtlas::DeleteAtlasFilesForPath(const std::string& argFileName) {
  std::error_code tableError, pictureError;
  fs::remove(TablePath(argFileName), tableError);
  fs::remove(PicturePath(argFileName), pictureError);
  return !tableError && !pictureError;
}

void ZORAtlas::Dispose() {
  atlasDictionary.Clear();
  if (atlasTexture) atlasTexture->Destroy();
  atlasTexture = nullptr;
}

}  // namespace ZOR
