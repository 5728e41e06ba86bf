using commdef;
using dbc;
using runtime.common;

namespace runtime.rune;

public sealed partial class Rune : Gear
{
    public SCHOOL school;
    /// <summary>The kind, of which enough make a set.</summary>
    public int type;
    public RuneTemplate template;
    public RUNE_SLOT slot;
    /// <summary>An attribute that only some runes are born with.</summary>
    public RuneAttr? prefixAttr;
    public int star, level;
    public RuneAttr mainAttr;
    /// <summary>Those it was born with; how many tells the quality. And those it has now.</summary>
    public List<RuneAttr> originAttrs = [], subAttrs = [];
    public int reforgeTimes, resetTimes;
    /// <summary>The saved plan that needs it; 0 for none.</summary>
    public int presetId;
    /// <summary>For how much it was sold, as long as it can be had back.</summary>
    public int? soldFor;

    public override int place => (int)slot - 1;
    protected override int usualUnequipPrice => DBC.runeStars.GetValueOrDefault(star)?.unequipPrice ?? 0;

    /// <summary>At these levels a value rises, or a new one comes.</summary>
    public bool isAtMilestone => level % DBC.runeConstants.qualityLevelSection == 0;
    public int nextMilestone => (level / DBC.runeConstants.qualityLevelSection + 1) * DBC.runeConstants.qualityLevelSection;

    public static Rune fromProto(pb_common.Rune message)
    {
        var rune = new Rune();
        rune.update(message);
        return rune;
    }

    public static Rune fromProto(pb_common.LootRune message)
    {
        var rune = new Rune { id = message.Id };
        rune.updateData(message.Data);
        return rune;
    }

    public void update(pb_common.Rune message)
    {
        updateData(message.Data);
        id = message.Id;
        soldFor = message.HasSoldFor ? message.SoldFor : null;
    }

    /// <summary>Looks up all rows first: a rune of an unknown kind or level changes nothing.</summary>
    public void updateData(pb_common.RuneData data)
    {
        var (row, itsSchool, powerup) = (DBC.runes[data.Type], DBC.getRuneSchool(data.Type), DBC.runePowerups[data.Level]);
        slot = data.Position;
        star = data.Star;
        level = data.Level;
        type = data.Type;
        template = row;
        school = itsSchool;
        resetTimes = data.ResetTimes;
        reforgeTimes = data.ReforgeTimes;
        mark = data.Mark;
        mainAttr = new(data.MainAttr) { value = powerup.getValue(data.MainAttr) };
        follow(originAttrs, data.OriginalAttrList, static (attr, sent) => attr.update(sent), RuneAttr.fromProto);
        follow(subAttrs, data.ExtraAttrList, static (attr, sent) => attr.update(sent), RuneAttr.fromProto);
        prefixAttr = data.HasPrefixAttr ? RuneAttr.fromProto(data.PrefixAttr) : null;
        forget();
    }

    /// <summary>Makes the attributes those that were sent. Objects stay in their places: views hold them.</summary>
    static void follow<M>(List<RuneAttr> attrs, IReadOnlyList<M> sent, Action<RuneAttr, M> update, Func<M, RuneAttr> create)
    {
        if (attrs.Count > sent.Count) attrs.RemoveRange(sent.Count, attrs.Count - sent.Count);
        for (int i = 0; i < sent.Count; i++)
            if (i < attrs.Count) update(attrs[i], sent[i]);
            else attrs.Add(create(sent[i]));
    }

    /// <summary>Sub-attributes only, never the main one or the prefix.</summary>
    public RuneAttr? getSubAttr(RUNE_ATTR type)
    {
        foreach (var attr in subAttrs)
            if (attr.type == type) return attr;
        return null;
    }

    public int getValue(RUNE_ATTR type) => getSubAttr(type)?.value ?? 0;
    public int getAmplifyValue(RUNE_ATTR type) => getSubAttr(type)?.amplifyValue ?? 0;

    /// <summary>Whether all attributes are the same, whatever the kind and the level.</summary>
    public bool attrEqual(Rune other) =>
        mainAttr != null && other.mainAttr != null && mainAttr.equal(other.mainAttr) && originAttrs.Count == other.originAttrs.Count
        && subAttrs.Count == other.subAttrs.Count && subAttrs.Zip(other.subAttrs).All(static pair => pair.First.equal(pair.Second));

    /// <summary>A preview with lists of its own, which hold the same attributes.</summary>
    public Rune clone() => new()
    {
        slot = slot,
        star = star,
        level = level,
        type = type,
        template = template,
        school = school,
        mainAttr = mainAttr,
        prefixAttr = prefixAttr,
        originAttrs = [.. originAttrs],
        subAttrs = [.. subAttrs]
    };

    /// <summary>The order within a slot.</summary>
    public static int comparer(Rune a, Rune b) =>
        a.school != b.school ? a.school - b.school
        : a.template.isAlmighty != b.template.isAlmighty ? (a.template.isAlmighty ? -1 : 1)
        : a.type != b.type && a.template.sortingIndex != b.template.sortingIndex ? a.template.sortingIndex - b.template.sortingIndex
        : a.star != b.star ? b.star - a.star
        : a.quality != b.quality ? b.quality - a.quality
        : a.level != b.level ? b.level - a.level
        : sortById(a, b);

    /// <summary>The newest first.</summary>
    public static int sortById(Rune a, Rune b) => b.id.CompareTo(a.id);
}
