namespace ArabicTool;

public enum TagType { TAG_TYPE_UNKNOW = -1, TAG_TYPE_START, TAG_TYPE_END }

/// <summary>A tag in a text, or the beginnings of one that is known.</summary>
/// <param name="pos">Where it stands; -1 for none.</param>
public readonly record struct TagSt(string start, string end, int pos = -1, int len = 0, int line = -1);
