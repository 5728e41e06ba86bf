public sealed partial class BattleRole
{
    const float dimmed = 0.7f;

    readonly Dictionary<string, EffectConfig> buffEffectDict = [];
    readonly List<EffectConfig> effectList = [];
    bool _freeze, _pertified, _stealth, _immobilized, _animationStopped, materialBuffDirty;
    Node? freezeEffect;

    public void refreshBuff()
    {
        bar?.refreshBuff();
        var state = unit.buff;
        setFreeze(state.isFreeze);
        setPertified(state.isPertified);
        if (state.isStealth != _stealth) (_stealth, materialBuffDirty) = (state.isStealth, true);
        setImmobilized(state.isInactive);
        refreshDurativeEffects();
        checkBuffMaterial();
    }

    void setImmobilized(bool value)
    {
        if (_immobilized == value) return;
        _immobilized = value;
        animator.setBool(stun, value);
        config.setLightness(value ? dimmed : 1);
    }

    void setFreeze(bool value)
    {
        if (_freeze == value) return;
        (_freeze, materialBuffDirty) = (value, true);
        showParts();
        if (value)
        {
            if (freezeEffect == null && Config.battle.freezeEffect is { } template && (freezeEffect = PrefabHelper.get(template, node)) != null)
            {
                freezeEffect.localPosition = default;
                freezeEffect.localAngles = default;
                freezeEffect.localScale = Vector3.One;
            }
            // Ice needs a moment to reach the bones.
            later((0.4f + Random.Shared.NextSingle() * 0.3f) / Math.Max(fspd, 0.01f), holdAnimation);
            return;
        }
        PrefabHelper.free(freezeEffect, Config.battle.freezeEffect);
        freezeEffect = null;
        cancel(holdAnimation);
        releaseAnimation();
    }

    void setPertified(bool value)
    {
        if (_pertified == value) return;
        (_pertified, materialBuffDirty) = (value, true);
        showParts();
        if (value) holdAnimation();
        else releaseAnimation();
    }

    /// <summary>Neither stars nor dust move around ice and stone.</summary>
    void showParts()
    {
        config.enableParts(!_freeze && !_pertified);
        recheckIdle();
    }

    void holdAnimation()
    {
        _animationStopped = true;
        enableAnimator();
    }

    /// <summary>Who is still stone after the ice has gone stays where it is.</summary>
    void releaseAnimation()
    {
        if (_freeze || _pertified) return;
        _animationStopped = false;
        enableAnimator();
        checkStance();
    }

    void checkBuffMaterial()
    {
        if (!materialBuffDirty) return;
        materialBuffDirty = false;
        if (_pertified) config.replaceMat(Config.battle.stoneMat, false);
        else if (_freeze) config.replaceMat(Config.battle.freezeMat, true);
        else if (_stealth) config.replaceMat(Config.battle.stealthMat, true);
        else config.revertMat();
    }

    public void removeControlEffect()
    {
        setPertified(false);
        setFreeze(false);
        setImmobilized(false);
        checkBuffMaterial();
    }

    /// <summary>The battle is over: what its buffs did to it does not go on behind the result.</summary>
    public void removeBuffEffects()
    {
        (_stealth, materialBuffDirty) = (false, true);
        removeControlEffect();
        foreach (string name in buffEffectDict.Keys.ToArray()) detach(name);
    }

    /// <summary>Effects that stay as long as their buffs.</summary>
    void refreshDurativeEffects()
    {
        var wanted = unit.isDied ? [] : unit.buff.durativeEffectList;
        foreach (var buff in wanted)
        {
            string name = buff.template.durativeEffect;
            if (!buffEffectDict.ContainsKey(name)) attach(name);
            if (buffEffectDict.TryGetValue(name, out var effect)) effect.setStack(buff.duration);
        }
        foreach (string gone in buffEffectDict.Keys.Where(name => !wanted.Exists(buff => buff.template.durativeEffect == name)).ToArray()) detach(gone);
    }

    Node? anchorOf(ROLE_ANCHOR type) => type switch
    {
        ROLE_ANCHOR.FOOT => curAnchor.node,
        ROLE_ANCHOR.BODY => curAnchor.bodyAnchor,
        ROLE_ANCHOR.THROW => curAnchor.throwAnchors[0],
        ROLE_ANCHOR.UI => curAnchor.UIAnchor,
        _ => curAnchor.headAnchor,
    };

    void attach(string name)
    {
        if (PrefabHelper.get(PREFAB_TYPE.EFFECT, $"common/{name}", node.parent) is not { } copy) return;
        if (copy.get<EffectConfig>() is not { } effect || copy.below<EffectFloater>(hidden: true).FirstOrDefault() is not { } floater)
        {
            PrefabHelper.free(copy);
            return;
        }
        floater.anchor = anchorOf(floater.anchorType);
        copy.localScale = new(config.scale);
        copy.active = visible;
        buffEffectDict.Add(name, effect);
        effect.play();
    }

    void detach(string name)
    {
        if (buffEffectDict.Remove(name, out var effect) && effect.alive) PrefabHelper.free(effect.node);
    }

    /// <summary>Everything that lies on it goes; it looks as on the first day.</summary>
    public void removeEffects()
    {
        cancel(holdAnimation);
        (_animationStopped, _immobilized) = (false, false);
        animator.setBool(stun, false);
        enableAnimator();
        config.revertMat();
        config.setLightness(1);
        PrefabHelper.free(freezeEffect, Config.battle.freezeEffect);
        freezeEffect = null;
        foreach (string name in buffEffectDict.Keys.ToArray()) detach(name);
        foreach (var effect in effectList.Where(static effect => effect.alive)) effect.node.destroy();
        effectList.Clear();
    }
}
