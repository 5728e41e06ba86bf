using runtime.monster;

/// <summary>
/// The player's own monsters on the plaza: the one that stands for the player in front, the strongest others around it. They are
/// renewed whenever the hall is shown, which is after every window that could have changed them.
/// </summary>
[Templated]
public sealed class HallCompanions : Component
{
    static readonly int tapId = Animator.id("tap");

    [Part] Node[] spots = [];
    [Part] SpaceImage circle = null!;

    readonly List<Node> guests = [];
    readonly List<string> shown = [];

    protected override void onEnable()
    {
        sys.listen(HallEvent.TAP_NPC, greet);
        var wanted = choose().Take(spots.Length).ToList();
        circle.node.active = wanted.Count > 0;
        if (wanted.Count > 0) circle.color = Art.colors.get(SCHOOL_NAME.ARRAY[(int)wanted[0].template.school] + "_light").withAlpha(circle.color.a);
        var models = wanted.ConvertAll(static monster => monster.template.getPrefabName());
        if (models.SequenceEqual(shown)) return;
        guests.ForEach(PrefabHelper.free);
        guests.Clear();
        shown.Clear();
        shown.AddRange(models);
        for (int i = 0; i < models.Count; i++)
            if (PrefabHelper.get(PREFAB_TYPE.CHARACTER, models[i], spots[i]) is { } guest) welcome(guest, i);
    }

    protected override void onDisable() => sys.unlistenOf(this);

    static IEnumerable<Monster> choose()
    {
        if (Runtime.monster is not { bag: not null } own) return [];
        var others = own.getMainList().Where(monster => monster != own.rep).OrderByDescending(static monster => monster.star).ThenByDescending(static monster => monster.level);
        // Brothers side by side would look like a mistake.
        return (own.rep == null ? others : others.Prepend(own.rep)).DistinctBy(static monster => monster.template.familyId);
    }

    void welcome(Node guest, int place)
    {
        (guest.localPosition, guest.localAngles, guest.localScale) = (Vector3.Zero, Vector3.Zero, Vector3.One);
        guests.Add(guest);
        // Nobody breathes in step.
        if (guest.get<CharacterConfig>()?.anim is { } anim) anim.play(anim.state, place * 0.37f % 1);
    }

    void greet()
    {
        if (guests.Count > 0) guests[0].get<CharacterConfig>()?.anim.trigger(tapId);
    }
}
