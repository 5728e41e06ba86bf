using System.Runtime.InteropServices;

namespace engine;

/// <summary>
/// Samples that nobody needs once a tune is finished. Then their memory goes back to the system: up to eighty megabytes, and the collector
/// would leave those of many tunes lying.
/// </summary>
readonly unsafe ref struct Scratch(int length) : IDisposable
{
    readonly float* first = (float*)NativeMemory.AllocZeroed((nuint)length, sizeof(float));

    public Span<float> all => new(first, length);
    public void Dispose() => NativeMemory.Free(first);
}
