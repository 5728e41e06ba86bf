namespace engine;

/// <summary>One item of a bundle, as the index lists it. The digest covers the unpacked bytes.</summary>
public readonly record struct BundleEntry(string kind, string name, int size, int packedSize, UInt128 digest);
