using runtime.monster;

/// <summary>
/// The player's own monsters on the plaza: the one that stands for the player in front, the strongest others around it. They are
/// renewed whenever the hall is shown, which is after every window that could have changed them.
/// </summary>
[Templated]
public sealed class HallCompanions : Component
{
    static readonly int tapId = Animator.id("tap");
    /// <summary>A leader who is broader would hide those behind him.</summary>
    const float broadest = 1.7f;

    [Part] Node[] spots = [];
    [Part] SpaceImage circle;

    /// <summary>By their spots; they come one by one.</summary>
    Node?[] guests = [];
    List<string> shown = [];

    protected override void onEnable()
    {
        sys.listen(HallEvent.TAP_NPC, greet);
        Screen.resized += fit;
        fit();
        // A battle that ends takes all creatures with it, at the end of this frame.
        later(0, invite);
    }

    void invite()
    {
        var wanted = choose().Take(spots.Length).ToList();
        circle.node.active = wanted.Count > 0;
        if (wanted.Count > 0) circle.color = Art.colors.get(SCHOOL_NAME.ARRAY[(int)wanted[0].template.school] + "_light").withAlpha(circle.color.a);
        var models = wanted.ConvertAll(static monster => monster.template.getPrefabName());
        if (models.SequenceEqual(shown) && guests.All(static guest => guest is not { alive: false })) return;
        foreach (var guest in guests)
            if (guest is { alive: true }) PrefabHelper.free(guest);
        (shown, guests) = (models, new Node?[models.Count]);
        for (int i = 0; i < models.Count; i++)
        {
            int place = i;
            PrefabHelper.get(PREFAB_TYPE.CHARACTER, models[i], guest => welcome(guest, place, models), spots[i]);
        }
    }

    /// <summary>On a narrow screen they would stand behind the buttons at its sides.</summary>
    void fit() => node.localScale = new(Math.Min(1, Screen.size.X / Screen.size.Y * View.REFER_HEIGHT / View.REFER_WIDTH));

    protected override void onDisable()
    {
        Screen.resized -= fit;
        cancel(invite);
        sys.unlistenOf(this);
    }

    static IEnumerable<Monster> choose()
    {
        if (Runtime.monster is not { bag: not null } own) return [];
        var others = own.getMainList().Where(monster => monster != own.rep).OrderByDescending(static monster => monster.star)
            .ThenByDescending(static monster => monster.level);
        // Brothers side by side would look like a mistake.
        return (own.rep == null ? others : others.Prepend(own.rep)).DistinctBy(static monster => monster.template.familyId);
    }

    /// <param name="wanted">With whom it was invited; by now it may be somebody else's turn.</param>
    void welcome(Node? guest, int place, List<string> wanted)
    {
        if (guest == null) return;
        if (wanted != shown || !alive)
        {
            PrefabHelper.free(guest);
            return;
        }
        float broad = place == 0 && guest.get<CharacterConfig>()?.figure.model is { } model ? model.size.X : 0;
        guest.localPosition = Vector3.Zero;
        guest.localAngles = Vector3.Zero;
        guest.localScale = new(broad > broadest ? broadest / broad : 1);
        guests[place] = guest;
        // Nobody breathes in step.
        if (guest.get<CharacterConfig>()?.anim is { } anim) anim.play("idle", place * 0.37f % 1);
    }

    void greet()
    {
        guests.FirstOrDefault()?.get<CharacterConfig>()?.anim.trigger(tapId);
    }
}
