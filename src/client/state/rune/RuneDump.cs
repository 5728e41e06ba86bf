namespace runtime.rune;

/// <summary>A rune in the file that players may write of their data. The names of the fields stand in it.</summary>
public sealed class RuneDump(Rune rune)
{
    public int id = rune.id, type = rune.type, slot = (int)rune.slot, star = rune.star, quality = (int)rune.quality, level = rune.level;
    public AttrDump main_attr = new(rune.mainAttr), add_attr = new(rune.prefixAttr);
    public List<SubAttrDump> sub_attrs = [.. rune.subAttrs.Select(static attr => new SubAttrDump(attr))];

    public static int sort(RuneDump a, RuneDump b) => a.id.CompareTo(b.id);
}

/// <summary>Zeros stand for none.</summary>
public sealed class AttrDump(RuneAttr? attr) { public int type = (int)(attr?.type ?? 0), value = attr?.value ?? 0; }

public sealed class SubAttrDump(RuneAttr attr)
{
    public int type = (int)attr.type, value = attr.value, amp = attr.amplifyValue;
    public bool cov = attr.isConverted;
}
