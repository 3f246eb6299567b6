#include "engine/core/Encoding.h"

#include <nettle/base64.h>
#include <zlib.h>

#include <random>

namespace engine {

namespace {

const uint8_t* Bytes(std::string_view text) {
  return reinterpret_cast<const uint8_t*>(text.data());
}

constexpr char kLowerDigits[] = "0123456789abcdef";
constexpr char kUpperDigits[] = "0123456789ABCDEF";

int DigitValue(char digit) {
  if (digit >= '0' && digit <= '9') return digit - '0';
  const char lower = static_cast<char>(digit | 0x20);
  return lower >= 'a' && lower <= 'f' ? lower - 'a' + 10 : -1;
}

bool IsUnreserved(char letter) {
  return (letter >= '0' && letter <= '9') || (letter >= 'A' && letter <= 'Z') || (letter >= 'a' && letter <= 'z') ||
         letter == '-' || letter == '.' || letter == '_' || letter == '~';
}

std::string Decode(std::string_view text, char blank) {
  std::string decoded;
  for (size_t i = 0; i < text.size(); ++i) {
    const bool escaped =
        text[i] == '%' && i + 2 < text.size() && DigitValue(text[i + 1]) >= 0 && DigitValue(text[i + 2]) >= 0;
    if (escaped) {
      decoded += static_cast<char>(DigitValue(text[i + 1]) * 16 + DigitValue(text[i + 2]));
      i += 2;
    } else {
      decoded += text[i] == blank ? ' ' : text[i];
    }
  }
  return decoded;
}

constexpr int kGzipWindow = 15 + 16;  // 15 for the largest window, and 16 for a header of gzip

}  // namespace

std::string ToHex(std::string_view bytes) {
  std::string text;
  text.reserve(bytes.size() * 2);
  for (const char byte : bytes) {
    text += kLowerDigits[static_cast<uint8_t>(byte) >> 4];
    text += kLowerDigits[static_cast<uint8_t>(byte) & 15];
  }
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
  std::string encoded;
  for (const char letter : text) {
    if (IsUnreserved(letter)) {
      encoded += letter;
      continue;
    }
    encoded += '%';
    encoded += kUpperDigits[static_cast<uint8_t>(letter) >> 4];
    encoded += kUpperDigits[static_cast<uint8_t>(letter) & 15];
  }
  return encoded;
}

std::string PercentDecode(std::string_view text) {
  return Decode(text, ' ');
}

std::string FormDecode(std::string_view text) {
  return Decode(text, '+');
}

std::string NewGuid() {
  std::random_device source;
  std::string bytes;
  for (int i = 0; i < 4; ++i) {
    const uint32_t number = source();
    bytes.append(reinterpret_cast<const char*>(&number), sizeof(number));
  }
  bytes[6] = static_cast<char>((bytes[6] & 0x0F) | 0x40);  // marks the identifier as random (version 4)
  bytes[8] = static_cast<char>((bytes[8] & 0x3F) | 0x80);  // marks the usual order of the bytes
  std::string text = ToHex(bytes);
  for (const size_t hyphen : {8, 13, 18, 23}) text.insert(hyphen, 1, '-');
  return text;
}

}  // namespace engine
