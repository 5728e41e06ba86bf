using runtime.monster;

/// <summary>A blessing: several monsters on stands, of which the player chooses one.</summary>
public partial class SceneChara
{
    const double summonMultiInterval = 0.1;
    const string roleLayer = "Role";

    [Part] BlessingStand[] multiStands = [];

    CharacterConfig?[]? multiRoles;
    Node?[] roleCircles = [];
    List<int> _multiTemplates = [];
    readonly List<Node?> multiLights = [];
    int multiShowIndex;

    public List<int> multiTemplates => _multiTemplates;

    public void summonPerfectMulti(List<int> templateIds)
    {
        beginSummon("perfect_summon", perfectId, perfect: true);
        showMultiMonster(templateIds);
    }

    void showMultiMonster(List<int> ids)
    {
        clearAllRoles();
        _multiTemplates = ids;
        (multiRoles, roleCircles) = (new CharacterConfig?[ids.Count], new Node?[ids.Count]);
        for (int i = 0; i < Math.Min(ids.Count, multiStands.Length); i++)
        {
            int slot = i;
            var line = multiRoles;
            PrefabHelper.get(PREFAB_TYPE.CHARACTER, DBC.monsters[ids[i]].getPrefabName(), model => onMultiMonsterLoaded(model, slot, line), multiStands[i].rotator);
        }
    }

    /// <param name="line">The line-up for which it was loaded; another one may be up by now.</param>
    void onMultiMonsterLoaded(Node? model, int slot, CharacterConfig?[] line)
    {
        if (model == null) return;
        if (line != multiRoles)
        {
            PrefabHelper.free(model);
            return;
        }
        setLayer(model, $"Summon_{slot + 1}");
        var role = multiRoles[slot] = model.get<CharacterConfig>()!;
        place(role, multiStands[slot].rotator);
        model.angles = new(0, 180, 0);
        role.anim.trigger("idle");
        model.active = roleInitVisible;
        if (PrefabHelper.inst(PREFAB_TYPE.UI_EFFECT, "summon_aura", multiStands[slot].rotator) is not { } circle) return;
        roleCircles[slot] = circle;
        circle.active = false;
    }

    static void setLayer(Node branch, string layer)
    {
        branch.layer = layer;
        foreach (var child in branch.children) setLayer(child, layer);
    }

    void revealLineUp()
    {
        lightSingle(false);
        multiPrevGroup.active = true;
        multiLights.Clear();
        if (multiLightGroup.below<GroupQuality>().FirstOrDefault(static group => group.isEnable) is { } group)
            for (int i = 1; i <= group.node.children.Count; i++)
                if (group.node.find($"light_group_{i}") is { } light) multiLights.Add(light);
        // Each light comes with its monster.
        foreach (var light in multiLights) light!.active = false;
        multiShowIndex = 0;
        for (int i = 0; i < multiRoles!.Length; i++) UIClock.invoke(i * summonMultiInterval, onShowNextMonster);
    }

    void onShowNextMonster()
    {
        // The line-up may have gone since this call was planned.
        if (multiRoles == null || multiShowIndex >= multiRoles.Length) return;
        int index = multiShowIndex++;
        if (index < multiStands.Length) multiStands[index].moveOut();
        if (multiLights.ElementAtOrDefault(index) is { } light) light.active = true;
        if (multiRoles[index] is { } role) onShowSummonMonster(role);
    }

    void onSelectMonster(Monster monster)
    {
        int chosen = _multiTemplates.IndexOf(monster.templateId);
        if (multiRoles?.ElementAtOrDefault(chosen) is not { } role) return;
        multiPrevGroup.active = false;
        for (int i = 0; i < multiLights.Count; i++) multiLights[i]!.active = i == chosen;
        for (int i = 0; i < roleCircles.Length; i++)
            if (roleCircles[i] is { } circle) circle.active = i == chosen;
        role.recheckParts(CHARACTER_ANIM.VICTORY);
        role.anim.trigger(CHARACTER_ANIM.VICTORY);
    }

    /// <summary>The server has confirmed the choice.</summary>
    public void pickMulti(int index)
    {
        if (index < 0 || index >= _multiTemplates.Count) return;
        int template = _multiTemplates[index];
        lightSingle(true);
        clearAllRoles();
        showMonster(template, 0);
        sideCamera();
    }

    void clearAllRoles()
    {
        curTemplate = null;
        freeRole(ref curRole);
        for (int i = 0; i < (multiRoles?.Length ?? 0); i++)
        {
            if (multiRoles![i] is { alive: true } role) setLayer(role.node, roleLayer);
            freeRole(ref multiRoles[i]);
        }
        foreach (var circle in roleCircles) circle?.destroy();
        multiRoles = null;
        roleCircles = [];
        _multiTemplates = [];
    }
}
