#pragma once

#include <cstdint>
#include <cstring>
#include <string>
#include <string_view>
#include <vector>

namespace ZOR {

// Reads little-endian values from bytes. When too few bytes are left, a read gives the default and isComplete() turns
// false.
class ZORByteReader {
 public:
  explicit ZORByteReader(std::string_view bytes) : _bytes(bytes) {}

  uint8_t ReadByteSafe(uint8_t argDefault = 0) { return Read(argDefault); }
  std::vector<uint32_t> ReadBytesSafe(int32_t numBytes, uint8_t argDefault = 0) {
    std::vector<uint32_t> bytes;
    for (int32_t i = 0; i < numBytes; ++i) bytes.push_back(ReadByteSafe(argDefault));
    return bytes;
  }
  int32_t ReadInt32Safe(int32_t argDefault = 0) { return Read(argDefault); }
  uint32_t ReadUInt32Safe(uint32_t argDefault = 0) { return Read(argDefault); }
  bool ReadBooleanSafe(bool argDefault = false) { return ReadByteSafe(argDefault) != 0; }
  float ReadSingleSafe(float argDefault = 0.0f) { return Read(argDefault); }
  double ReadDoubleSafe(double argDefault = 0.0) { return Read(argDefault); }
  // A text is saved as its length and its bytes. The length is saved in groups of seven bits, the lowest first; the top
  // bit of a byte says that another group follows.
  std::string ReadStringSafe() {
    size_t length = 0;
    for (int shift = 0; shift < 35; shift += 7) {
      const uint8_t part = ReadByteSafe();
      length |= static_cast<size_t>(part & 0x7f) << shift;
      if (part < 0x80) break;
    }
    if (length > _bytes.size()) {
      _isComplete = false;
      return {};
    }
    std::string text(_bytes.substr(0, length));
    _bytes.remove_prefix(length);
    return text;
  }

  // Whether every read so far found enough bytes.
  bool isComplete() const { return _isComplete; }

 private:
  template <class T>
  T Read(T value) {
    if (_bytes.size() >= sizeof(T)) {
      std::memcpy(&value, _bytes.data(), sizeof(T));
      _bytes.remove_prefix(sizeof(T));
    } else {
      _isComplete = false;
    }
    return value;
  }

  std::string_view _bytes;
  bool _isComplete = true;
};

}  // namespace ZOR
