#include "engine/core/Encoding.h"

#include <curl/curl.h>
#include <nettle/base16.h>
#include <nettle/base64.h>
#include <zlib.h>

#include <algorithm>
#include <cstring>
#include <random>

namespace engine {

namespace {

const uint8_t* Bytes(std::string_view text) {
  return reinterpret_cast<const uint8_t*>(text.data());
}

// Copies a text that libcurl has allocated, and frees the original.
std::string Take(char* made, int length) {
  std::string text(made, static_cast<size_t>(length));
  curl_free(made);
  return text;
}

constexpr int kGzipWindow = 15 + 16;  // 15 for the largest window, and 16 for a header of gzip

}  // namespace

std::string ToHex(std::string_view bytes) {
  std::string text(BASE16_ENCODE_LENGTH(bytes.size()), '\0');
  base16_encode_update(text.data(), bytes.size(), Bytes(bytes));
  return text;
}

std::string ToBase64(std::string_view bytes) {
  std::string text(BASE64_ENCODE_RAW_LENGTH(bytes.size()), '\0');
  base64_encode_raw(text.data(), bytes.size(), Bytes(bytes));
  return text;
}

bool FromBase64(std::string_view text, std::string& bytes) {
  base64_decode_ctx context;
  base64_decode_init(&context);
  std::string decoded(BASE64_DECODE_LENGTH(text.size()), '\0');
  size_t length = decoded.size();
  const bool valid =
      base64_decode_update(&context, &length, reinterpret_cast<uint8_t*>(decoded.data()), text.size(), text.data()) &&
      base64_decode_final(&context);
  if (!valid) return false;
  decoded.resize(length);
  bytes = std::move(decoded);
  return true;
}

std::string Gzip(std::string_view bytes) {
  z_stream stream{};
  constexpr int kUsualMemory = 8;
  deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, kGzipWindow, kUsualMemory, Z_DEFAULT_STRATEGY);
  std::string packed(deflateBound(&stream, bytes.size()), '\0');
  stream.next_in = const_cast<Bytef*>(Bytes(bytes));
  stream.avail_in = static_cast<uInt>(bytes.size());
  stream.next_out = reinterpret_cast<Bytef*>(packed.data());
  stream.avail_out = static_cast<uInt>(packed.size());
  deflate(&stream, Z_FINISH);
  packed.resize(stream.total_out);
  deflateEnd(&stream);
  return packed;
}

bool Gunzip(std::string_view gzip, size_t limit, std::string& bytes) {
  z_stream stream{};
  if (inflateInit2(&stream, kGzipWindow) != Z_OK) return false;
  stream.next_in = const_cast<Bytef*>(Bytes(gzip));
  stream.avail_in = static_cast<uInt>(gzip.size());
  std::string unpacked;
  int result = Z_OK;
  while (result == Z_OK && unpacked.size() <= limit) {
    char piece[16'384];
    stream.next_out = reinterpret_cast<Bytef*>(piece);
    stream.avail_out = sizeof(piece);
    result = inflate(&stream, Z_NO_FLUSH);
    unpacked.append(piece, sizeof(piece) - stream.avail_out);
  }
  inflateEnd(&stream);
  if (result != Z_STREAM_END || unpacked.size() > limit) return false;
  bytes = std::move(unpacked);
  return true;
}

std::string PercentEncode(std::string_view text) {
  if (text.empty()) return {};  // libcurl takes a length of 0 to mean "unknown"
  char* encoded = curl_easy_escape(nullptr, text.data(), static_cast<int>(text.size()));
  return Take(encoded, static_cast<int>(std::strlen(encoded)));
}

std::string PercentDecode(std::string_view text) {
  if (text.empty()) return {};
  int length = 0;
  char* decoded = curl_easy_unescape(nullptr, text.data(), static_cast<int>(text.size()), &length);
  return Take(decoded, length);
}

std::string FormDecode(std::string_view text) {
  std::string blanks(text);
  std::ranges::replace(blanks, '+', ' ');
  return PercentDecode(blanks);
}

std::string NewGuid() {
  std::random_device source;
  std::string bytes;
  for (int i = 0; i < 4; ++i) {
    const uint32_t number = source();
    bytes.append(reinterpret_cast<const char*>(&number), sizeof(number));
  }
  bytes[6] = static_cast<char>((bytes[6] & 0x0F) | 0x40);  // marks the identifier as random (version 4)
  bytes[8] = static_cast<char>((bytes[8] & 0x3F) | 0x80);  // marks the usual layout of identifiers (variant 1)
  std::string text = ToHex(bytes);
  for (const size_t hyphen : {8, 13, 18, 23}) text.insert(hyphen, 1, '-');
  return text;
}

}  // namespace engine
