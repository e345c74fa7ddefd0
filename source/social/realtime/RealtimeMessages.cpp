/*
 * Turns messages into bytes and back. The base class sets up a writer or reader over the bytes,
 * and each subclass passes its fields through it, in the same order both ways.
 */
#include "social/realtime/RealtimeMessages.h"

namespace game {

BaseDto::Bytes BaseDto::Serialize() const {
    Bytes bytes;
    Writer writer(bytes);
    DoSerialize(writer);
    return bytes;
}

void BaseDto::Desserialize(std::span<const std::uint8_t> bytes) {
    Reader reader(bytes);
    DoDesserialize(reader);
}

void BaseDto::Writer::Write(std::int32_t number) {
    for (int shift = 0; shift < 32; shift += 8)
        m_bytes.push_back(static_cast<std::uint8_t>(static_cast<std::uint32_t>(number) >> shift));
}

std::int32_t BaseDto::Reader::Read() {
    if (m_bytes.size() < 4) throw MessageError("A message between players ends too early.");
    std::uint32_t number = 0;
    // The bytes 2C 01 00 00 give 44 + 1 * 256 = 300.
    for (std::size_t i = 0; i < 4; ++i) number |= std::uint32_t{m_bytes[i]} << (8 * i);
    m_bytes = m_bytes.subspan(4);
    return static_cast<std::int32_t>(number);
}

}  // namespace game
