#include "engine/render/Png.h"

#include <zlib.h>

#include <string_view>
#include <vector>

namespace engine {

namespace {

void AppendNumber(std::string& file, uint32_t number) {
  for (int shift = 24; shift >= 0; shift -= 8) file += static_cast<char>(number >> shift);
}

void AppendChunk(std::string& file, std::string_view kind, std::string_view content) {
  AppendNumber(file, static_cast<uint32_t>(content.size()));
  const size_t start = file.size();
  file += kind;
  file += content;
  const auto* checked = reinterpret_cast<const Bytef*>(file.data() + start);
  AppendNumber(file, static_cast<uint32_t>(crc32(0, checked, static_cast<uInt>(file.size() - start))));
}

// Every launch reads what was written once, so the search for repetitions pays: without it an atlas is half as large
// again, and takes more than twice as long to read.
std::string Pack(const std::vector<uint8_t>& bytes) {
  z_stream stream{};
  deflateInit2(&stream, Z_BEST_SPEED, Z_DEFLATED, MAX_WBITS, MAX_MEM_LEVEL, Z_DEFAULT_STRATEGY);
  std::string packed(deflateBound(&stream, bytes.size()), '\0');
  stream.next_in = const_cast<Bytef*>(bytes.data());
  stream.avail_in = static_cast<uInt>(bytes.size());
  stream.next_out = reinterpret_cast<Bytef*>(packed.data());
  stream.avail_out = static_cast<uInt>(packed.size());
  deflate(&stream, Z_FINISH);
  packed.resize(stream.total_out);
  deflateEnd(&stream);
  return packed;
}

}  // namespace

std::string EncodePng(const uint8_t* rgba, int width, int height) {
  // Each row is stored as its difference to the one above, which is mostly 0.
  constexpr uint8_t kDifferenceToAbove = 2;
  const size_t length = static_cast<size_t>(width) * 4;
  std::vector<uint8_t> rows((length + 1) * height);
  uint8_t* place = rows.data();
  for (int y = height - 1; y >= 0; --y) {
    const uint8_t* row = rgba + length * y;
    *place++ = kDifferenceToAbove;
    for (size_t i = 0; i < length; ++i) *place++ = y + 1 < height ? row[i] - row[i + length] : row[i];
  }

  std::string file("\x89PNG\r\n\x1a\n");
  std::string header;
  AppendNumber(header, static_cast<uint32_t>(width));
  AppendNumber(header, static_cast<uint32_t>(height));
  header += std::string_view("\x08\x06\x00\x00\x00", 5);  // 8 bits, red, green, blue and alpha
  AppendChunk(file, "IHDR", header);
  AppendChunk(file, "IDAT", Pack(rows));
  AppendChunk(file, "IEND", {});
  return file;
}

}  // namespace engine
